#pragma once
#include <algorithm>
#include <string_view>

// Whether a text contains nothing but spaces. Japanese keyboards write a wide one.
inline bool IsBlankText(std::string_view text) {
    static constexpr std::string_view kSpaces[] = {" ", "\t", "\n", "\u00A0", "\u3000"};
    while (!text.empty()) {
        const auto space =
            std::ranges::find_if(kSpaces, [text](std::string_view each) { return text.starts_with(each); });
        if (space == std::end(kSpaces)) return false;
        text.remove_prefix(space->size());
    }
    return true;
}
