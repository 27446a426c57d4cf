#include "unit_words.h"

#include "ui/ui.h"

static std::string Word(const char* name) { return Ui::Get().texts.Get(std::string("gameplay/") + name); }

std::string UnitWords::GetMoveText(float speed) {
    return Word(speed >= 1 ? "fast" : speed >= 0.5f ? "medium" : "slow");
}

std::string UnitWords::GetAttackSpeedText(float seconds) {
    return Word(seconds >= 2 ? "slow" : seconds >= 1 ? "medium" : "fast");
}

std::string UnitWords::GetArmourText(float armour) {
    constexpr float kNothingGetsThrough = 3000;
    return armour >= kNothingGetsThrough ? Word("immune") : std::to_string(int(armour));
}

std::string UnitWords::GetRangeText(float range) {
    return Word(range >= 3.5f ? "long" : range >= 2.8f ? "medium" : range >= 0.5f ? "short" : "melee");
}

// Six digits: 0.07 as a percentage is 7, not 7.0000005.
static std::string Number(float value) {
    char text[32];
    std::snprintf(text, sizeof text, "%.6g", value);
    return text;
}

static std::string Join(int level, const std::vector<float>& values) {
    std::string text;
    for (size_t i = 0; i < values.size(); ++i) {
        const std::string value = Number(values[i]);
        text += (i ? "/" : "") + (int(i) + 1 == level ? "<color=red>" + value + "</color>" : value);
    }
    return text;
}

static std::string JoinUnlessEqual(int level, const std::vector<float>& values) {
    const bool isOne = !values.empty() && std::ranges::count(values, values[0]) == std::ssize(values);
    return isOne ? Number(values[0]) : Join(level, values);
}

std::string UnitWords::GetAttackSpeed(int level, std::vector<float> seconds) {
    for (float& value : seconds) value = value == 0 ? 0 : 1 / value;
    return JoinUnlessEqual(level, seconds);
}

std::string UnitWords::ToOrdinalNumber(float value) {
    const int whole = std::abs(int(value)), last = whole % 10;
    if (whole % 100 >= 11 && whole % 100 <= 13) return "th";
    return last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th";
}
