#include "unit_texts.h"

static std::string Word(const char* name) { return Ui::Get().texts.Get(std::string("gameplay/") + name); }

std::string UnitTexts::GetMoveText(float speed) {
    return Word(speed >= 1 ? "fast" : speed >= 0.5f ? "medium" : "slow");
}

std::string UnitTexts::GetAttackSpeedText(float seconds) {
    return Word(seconds >= 2 ? "slow" : seconds >= 1 ? "medium" : "fast");
}

std::string UnitTexts::GetArmorText(float armor) {
    constexpr float kImmuneArmor = 1000;  // lets less than a tenth of the damage through
    return armor >= kImmuneArmor ? Word("immune") : std::to_string(int(armor));
}

std::string UnitTexts::GetRangeText(float range) {
    return Word(range >= 3.5f ? "long" : range >= 2.8f ? "medium" : range >= 0.5f ? "short" : "melee");
}

std::string UnitTexts::OrdinalSuffix(float value) {
    const int whole = std::abs(int(value)), last = whole % 10;
    if (whole % 100 >= 11 && whole % 100 <= 13) return "th";
    return last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th";
}
