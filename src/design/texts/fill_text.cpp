#include "fill_text.h"

#include <cmath>

std::string FillText(const std::string& pattern, const std::vector<float>& numbers) {
    std::vector<TextValue> values;
    for (const float number : numbers)  // removes rounding errors of percents that were stored as fractions
        values.emplace_back(std::round(double(number) * 10000) / 10000);
    std::string result;
    if (Texts::Format(result, pattern, values)) return result;
    Engine::LogError("cannot put " + std::to_string(values.size()) + " figures into \"" + pattern + "\"");
    return {};
}
