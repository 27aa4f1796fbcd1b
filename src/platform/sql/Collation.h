#pragma once

#include <string_view>

// How a SQL Server compares texts: without regard to letter case and trailing blanks, but an accent counts.
// "Muñoz" equals "MUÑOZ " and stands between "Munoz" and "Muoz".
int CompareTexts(std::string_view left, std::string_view right);

// LIKE with "%", "_" and "[a-z]"
bool MatchesPattern(std::string_view text, std::string_view pattern, char32_t escape = 0);
