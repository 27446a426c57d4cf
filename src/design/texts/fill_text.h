#pragma once
#include <string>
#include <vector>

// A text of the tables' own figures: {0} is the first. A pattern that does not fit is logged and gives an empty text.
std::string FillText(const std::string& pattern, const std::vector<float>& numbers);
