#pragma once
#include <array>
#include <string>
#include <string_view>
#include <utility>

// The name of a value, as the compiler writes it; empty for a number that no value has.
template<class E, E value>
constexpr std::string_view ValueName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.starts_with('(') ? std::string_view() : text.substr(text.rfind(':') + 1);
}

// For enumerations too long for ENUM_NAMES: values from 0 to `last`, gaps allowed.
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
