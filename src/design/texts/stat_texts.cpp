#include "stat_texts.h"

#include "phrases.h"

bool StatTexts::IsLowerBetter(StatValueType type) {
    return type == StatValueType::RESPAWN_TIME || type == StatValueType::SKILL_COOLDOWN;
}

static bool IsBonusDamage(const StatChange& stat) {
    return stat.type == StatValueType::BONUS_DAMAGE_FROM_ARMOR ||
           stat.type == StatValueType::BONUS_DAMAGE_FROM_RESISTANCE;
}
static std::string Signed(const StatChange& stat, const char* sign, const char* format) {
    std::string number = Texts::FormatNumber(std::abs(stat.value) * (stat.isRatio ? 100 : 1), format);
    if (stat.isRatio || IsBonusDamage(stat)) number = Phrases::Percent(number);
    else if (stat.type == StatValueType::RESPAWN_TIME) number = Phrases::Seconds(number);
    return (sign ? sign : StatTexts::IsLowerBetter(stat.type) ? "-" : "+") + number;
}

std::string StatTexts::FullText(const StatChange& stat) {
    if (!IsBonusDamage(stat)) return ShortText(stat);
    const auto percent = [&](float value) { return Texts::FormatNumber(value * (stat.isRatio ? 100 : 1)); };
    return Phrases::GetText("rune/bonus_damage",
                            {percent(stat.chance), percent(stat.value), Phrases::GetRuneValueName(stat.type)});
}

std::string StatTexts::ShortText(const StatChange& stat, const char* sign) {
    const std::string name = IsBonusDamage(stat) ? Phrases::GetText("rune/enhance_details_bonus_damage")
                                                 : Phrases::GetRuneValueName(stat.type);
    return name + " " + Signed(stat, sign, "F");
}

static std::string OfBase(const StatChange& stat, bool isBase, const char* sign) {
    if (IsBonusDamage(stat)) {
        const float percent = std::abs(stat.value) * (stat.isRatio ? 100 : 1);
        return (sign ? sign : "+") +
               Phrases::GetText("rune/bonus_damage_set", {percent, Phrases::GetRuneValueName(stat.type)});
    }
    return Signed(stat, sign, "0.##") + " " + (isBase ? Phrases::GetText("rune/base_name") + " " : "") +
           Phrases::GetRuneValueName(stat.type);
}

std::string StatTexts::SetBonusText(const StatChange& stat, const char* sign) {
    // These stats start at 0 or are percentages, so sets add to them directly. Other bonuses are relative to the base.
    static constexpr StatValueType plain[] = {StatValueType::CRIT_RATE, StatValueType::LIFE_STEAL,
                                              StatValueType::RESPAWN_TIME, StatValueType::SKILL_COOLDOWN};
    return OfBase(stat, std::ranges::find(plain, stat.type) == std::end(plain), sign);
}
std::string StatTexts::BuffText(const StatChange& stat) { return OfBase(stat, false, nullptr); }
