#pragma once
#include <string_view>
#include <vector>

// Thai is written without spaces. Where its words begin, after the first, only a dictionary knows: none without it.
std::vector<int> ThaiWordStarts(std::wstring_view letters);
inline bool IsThai(uint32_t letter) { return letter >= 0xe00 && letter < 0xe80; }
