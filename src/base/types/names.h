#pragma once
#include <array>
#include <string>
#include <string_view>
#include <utility>

// The name of an enum value, taken from the compiler's function name. Empty if the enum has no such value.
template<class E, E value>
constexpr std::string_view ValueName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.starts_with('(') ? std::string_view() : text.substr(text.rfind(':') + 1);
}

// The name of an enum value from 0 to `last`, or its number if it has none. For enums that are too long for ENUM_NAMES.
template<class E, int last>
std::string NameInRange(E value) {
    static constexpr auto names = []<int... numbers>(std::integer_sequence<int, numbers...>) {
        return std::array<std::string_view, sizeof...(numbers)>{ValueName<E, E(numbers)>()...};
    }
    (std::make_integer_sequence<int, last + 1>());
    const int number = int(value);
    return number >= 0 && number <= last && !names[number].empty() ? std::string(names[number])
                                                                   : std::to_string(number);
}
