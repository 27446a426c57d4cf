#include "rune_item_data.h"

#include "design/table.h"

#include <cmath>

using Stats = HeroStats;

// How a type of rune changes a hero: it raises a stat, or adds damage from the target's armor or resistance.
struct RuneStat {
    enum RatioBase {
        BASE,   // a ratio applies to the hero's base stat
        TOTAL,  // a ratio applies to the base stat plus the bonuses of the previous runes
        NONE,   // the bonus is added directly, never as a ratio
    };
    ::RuneType kind;
    const char* column;  // prefix of the columns; the star follows
    bool isPercent;
    StatValueType type;
    RatioBase ratioBase;
    std::vector<float Stats::*> numbers;
    BonusDamage Stats::*damage = nullptr;
    const char* setColumn = "bonus_chance";
    bool isSetRatio = true;
};

static const RuneStat stats[] = {
    {RuneType::Power,
     "damage_",
     false,
     StatValueType::ATTACK_DAMAGE,
     RuneStat::BASE,
     {&Stats::minDamage, &Stats::maxDamage, &Stats::minRangedDamage, &Stats::maxRangedDamage}},
    {RuneType::Guard, "armor_", false, StatValueType::DEFENSE, RuneStat::BASE, {&Stats::armor}},
    {RuneType::Endure, "resistance_", false, StatValueType::RESISTANCE, RuneStat::BASE, {&Stats::resistance}},
    {RuneType::Vitality, "health_", false, StatValueType::HP, RuneStat::BASE, {&Stats::health}},
    {RuneType::Violent, "attack_speed_", true, StatValueType::ATTACK_SPEED, RuneStat::NONE, {&Stats::attackSpeedBonus}},
    {RuneType::Fatal, "crit_chance_", true, StatValueType::CRIT_RATE, RuneStat::TOTAL, {&Stats::critChance}},
    {RuneType::Rage, "crit_damage_", true, StatValueType::CRIT_DAMAGE, RuneStat::BASE, {&Stats::critDamage}},
    {RuneType::Life, "life_steal_", true, StatValueType::LIFE_STEAL, RuneStat::TOTAL, {&Stats::lifeSteal}},
    {RuneType::Immortality,
     "hp_regent_",
     false,
     StatValueType::HP_REGEN,
     RuneStat::BASE,
     {&Stats::hpRegen},
     nullptr,
     "hp_regent_bonus_chance"},
    {RuneType::Immortality,
     "time_respawn_",
     false,
     StatValueType::RESPAWN_TIME,
     RuneStat::BASE,
     {&Stats::respawnTime},
     nullptr,
     "respawn_time_bonus_change",
     false},
    {RuneType::Cooldown, "cooldown_", true, StatValueType::SKILL_COOLDOWN, RuneStat::NONE, {&Stats::cooldownReduction}},
    {RuneType::Agony,
     "value_",
     true,
     StatValueType::BONUS_DAMAGE_FROM_ARMOR,
     RuneStat::BASE,
     {},
     &Stats::bonusDamageFromArmor},
    {RuneType::Misery,
     "value_",
     true,
     StatValueType::BONUS_DAMAGE_FROM_RESISTANCE,
     RuneStat::BASE,
     {},
     &Stats::bonusDamageFromResistance},
};

void RuneItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    int ratio = 0, base = 0;
    row.Read("is_ratio", ratio);
    row.Read("is_apply_base", base);
    isRatio = ratio > 0;
    isApplyBase = base > 0;
    row.ReadPercent("upgrade_chance", bonusGrowth);
    row.Read("number_bonus", setSize);
    row.ReadPercent("ratio", m_bonusDamageChance);
    m_bonuses.clear();
    for (const RuneStat& stat : stats) {
        if (int(stat.kind) != id) continue;
        StatBonus& statBonus = m_bonuses.emplace_back(StatBonus{&stat, {}});
        for (int star = 0; row.Has(stat.column + std::to_string(star)); ++star)
            statBonus.byStar.push_back(row.ReadRequired<float>(stat.column + std::to_string(star)) /
                                       (stat.isPercent ? 100 : 1));
        statBonus.set = row.ReadRequired<float>(stat.setColumn) / (stat.isSetRatio ? 100 : 1);
    }
}

float RuneItemData::Value(const StatBonus& statBonus, int star, int level) const {
    if (statBonus.byStar.empty()) return 0;
    const size_t index = std::min(size_t(std::max(star, 0)), statBonus.byStar.size() - 1);
    return statBonus.byStar[index] * std::pow(1 + bonusGrowth, float(level));
}

std::vector<StatChange> RuneItemData::GetBonus(int star, int level) const {
    std::vector<StatChange> bonus;
    for (const StatBonus& statBonus : m_bonuses)
        bonus.push_back({Value(statBonus, star, level), isRatio, statBonus.stat->type, m_bonusDamageChance});
    return bonus;
}

std::vector<StatChange> RuneItemData::GetSetBonus() const {
    std::vector<StatChange> bonus;
    for (const StatBonus& statBonus : m_bonuses)
        bonus.push_back({statBonus.set, statBonus.stat->isSetRatio, statBonus.stat->type, m_bonusDamageChance});
    return bonus;
}

void RuneItemData::AddBonus(const Stats& base, Stats& runes, int star, int level) const {
    for (const StatBonus& statBonus : m_bonuses) {
        const float value = Value(statBonus, star, level);
        const bool isFraction = isRatio && isApplyBase && statBonus.stat->ratioBase != RuneStat::NONE;
        for (float Stats::*number : statBonus.stat->numbers) {
            const float whole = base.*number + (statBonus.stat->ratioBase == RuneStat::TOTAL ? runes.*number : 0);
            Stats::Add(runes.*number, isFraction ? value * whole : value);
        }
        if (statBonus.stat->damage) {
            BonusDamage& damage = runes.*statBonus.stat->damage;
            damage.fraction += isFraction ? value * (base.*statBonus.stat->damage).fraction : value;
            damage.chance = m_bonusDamageChance;
        }
    }
}

void RuneItemData::AddSetBonus(const Stats& base, Stats& runes) const {
    for (const StatBonus& statBonus : m_bonuses) {
        const bool isFraction = statBonus.stat->isSetRatio && statBonus.stat->ratioBase == RuneStat::BASE;
        for (float Stats::*number : statBonus.stat->numbers)
            Stats::Add(runes.*number, isFraction ? base.*number * statBonus.set : statBonus.set);
        if (statBonus.stat->damage) (runes.*statBonus.stat->damage).fraction += statBonus.set;
    }
}

std::shared_ptr<const RunePrice> RuneItemData::FindPrices(int star) const {
    return star >= 0 && size_t(star) < price.size() ? price[size_t(star)] : nullptr;
}
std::shared_ptr<const RuneEnhanceItemData> RuneItemData::FindEnhancement(int level) const {
    return level >= 0 && size_t(level) < enhance.size() ? enhance[size_t(level)] : nullptr;
}
float RuneItemData::GetEnhanceChance(int level) const {
    const auto step = FindEnhancement(level);
    return step ? step->chance : 0;
}

void RunePrice::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    ReadItem(row, "compose", compose);
    ReadItem(row, "unequip", unequip);
    ReadItem(row, "sell", sell);
}

void RuneEnhanceItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("level", level);
    row.Read("chance", chance);
    row.ReadList("gem_price", gemsPrice);
    row.ReadList("crystal_price", crystalsPrice);
}

std::vector<RewardItemData> RuneEnhanceItemData::GetPrices(int star) const {
    return {{0, GetGemPrice(star), int(::ItemType::Gem)}, {0, GetCrystalPrice(star), int(::ItemType::Crystal)}};
}
