#pragma once
#include <string>
#include <vector>

// Inserts numbers into a text, where {0} is the first. Logs a pattern that does not fit and returns an empty text.
std::string FillText(const std::string& pattern, const std::vector<float>& numbers);
