#pragma once
#include <string_view>
#include <vector>

// The indices at which Thai words begin, except the first. Thai has no spaces, so this takes a dictionary; without it
// the result is empty.
std::vector<int> ThaiWordStarts(std::wstring_view letters);
inline bool IsThai(uint32_t letter) { return letter >= 0xe00 && letter < 0xe80; }
