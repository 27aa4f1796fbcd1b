# Writes the tables and procedures that the program's statements name, for the installation's self-check.
#   cmake -DSOURCE=<project folder> -DOUTPUT=<file> -P ListDatabaseObjects.cmake
file(GLOB_RECURSE sources ${SOURCE}/src/*.cpp)
set(objects "")
foreach(source IN LISTS sources)
  file(READ ${source} text)
  string(REGEX MATCHALL "[A-Z_]+\\.\\.[A-Za-z_0-9]+" names "${text}")
  list(APPEND objects ${names})
endforeach()
list(FILTER objects EXCLUDE REGEX "^TRIAL")
list(REMOVE_DUPLICATES objects)
list(SORT objects)
list(JOIN objects "\n" objects)
file(WRITE ${OUTPUT} "${objects}\n")
