CREATE TABLE tbCoStation (
    StationID varchar(6) NOT NULL PRIMARY KEY,
    Station varchar(40) NOT NULL
);
