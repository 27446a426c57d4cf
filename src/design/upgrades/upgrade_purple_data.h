/*
 * Keeps the figures of the purple upgrades and decides from which level each one counts. ParseData
 * fills the public fields, the getters compare the level passed in with a fixed threshold, and
 * GetDescription takes its numbers from the Figures of the derived class. The objects hold no
 * player state, so the caller supplies the level at each call. Towers share the refund of level 3
 * through a middle class, from which the hero class stays apart.
 */
#pragma once
#include "design/local_datas.h"

// What the purple upgrade tree gives to one line of towers, or to the heroes. The getters take the bought purple
// level and return 0 below the figure's own; percents are fractions. The figures of level 5 are read directly.
class IUpgradeStarPurpleData : public IParseData {
public:
    // The text of upgrade `index` + 1 with its figures put in, percents as percents.
    std::string GetDescription(int index, const std::string& plainText) const;
    // Meeting the requirement exactly is enough: 3 of 3 unlocks, 2 of 3 does not.
    static bool CheckUnlock(int current, int required) { return current >= required; }

protected:
    // Entry i holds the numbers of upgrade i + 1 in the order the text uses them, so a derived
    // class must keep its entries in level order.
    virtual std::vector<std::vector<float>> Figures() const = 0;
};

// Holds what the four tower lines have in common, their third upgrade, which is why the getters
// below jump from level 2 to level 4.
class UpgradeTowerPurpleData : public IUpgradeStarPurpleData {
public:
    // A fraction, so 0.5 returns half of the loss; GetRefundGold applies it from level 3 on.
    float refund_gold_percent = 0;
    // Part of what a tower cost more than it sells for. Never negative, whatever upgrades made of the cost.
    int GetRefundGold(int level, int sellCost, int cost) const;
};

class UpgradeArcherPurpleData : public UpgradeTowerPurpleData {
public:
    float increase_damage_percent = 0, increase_crit_damage_percent = 0, increase_attack_speed_percent = 0;
    // These and the next two belong to level 5 and have no getter, so code that uses them has to
    // check the level itself.
    float bonus_damage_rate = 0, bonus_damage_by_resistance_percent = 0, bonus_damage_by_armor_percent = 0;
    float bonus_attack_speed_percent = 0, bonus_attack_speed_time = 0;
    void ParseData(const Row& row) override;
    // A bonus stays once reached: level 4 still passes the test for level 1.
    float GetDamageBonusPercent(int level) const { return level < 1 ? 0 : increase_damage_percent; }
    float GetIncreaseCritDamagePercent(int level) const { return level < 2 ? 0 : increase_crit_damage_percent; }
    float GetAttackSpeedPercent(int level) const { return level < 4 ? 0 : increase_attack_speed_percent; }

protected:
    std::vector<std::vector<float>> Figures() const override;
};

class UpgradeBarrackPurpleData : public UpgradeTowerPurpleData {
public:
    float increase_attack_speed_percent = 0, increase_health_percent = 0, increase_damage_percent = 0;
    // Level 5 figures without a getter; stun_time is a plain time between two fractions.
    float attack_rate_percent = 0, stun_time = 0, bonus_damage_from_stun_percent = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseAttackSpeedPercent(int level) const { return level < 1 ? 0 : increase_attack_speed_percent; }
    float GetIncreaseHealthPercent(int level) const { return level < 2 ? 0 : increase_health_percent; }
    float GetIncreaseDamagePercent(int level) const { return level < 4 ? 0 : increase_damage_percent; }

protected:
    std::vector<std::vector<float>> Figures() const override;
};

class UpgradeGolemPurpleData : public UpgradeTowerPurpleData {
public:
    float increase_damage_percent = 0, increase_crit_rate_percent = 0, ignore_armor_target_percent = 0;
    // The attack speed bonus counts from level 5 here, against 4 for archers and 1 for barracks,
    // so it has no getter.
    float increase_attack_speed_percent = 0, attack_speed_stack = 0, increase_attack_speed_time = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseDamagePercent(int level) const { return level < 1 ? 0 : increase_damage_percent; }
    float GetIncreaseCritRatePercent(int level) const { return level < 2 ? 0 : increase_crit_rate_percent; }
    float GetIgnoreArmorTargetPercent(int level) const { return level < 4 ? 0 : ignore_armor_target_percent; }

protected:
    std::vector<std::vector<float>> Figures() const override;
};

class UpgradeMagePurpleData : public UpgradeTowerPurpleData {
public:
    float increase_attack_speed_percent = 0, increase_attack_range_percent = 0, increase_damage_percent = 0;
    // On this line slow_percent is the only fraction; the others are kept as read.
    float attack_stack = 0, attack_damage_aoe = 0, slow_percent = 0, slow_time = 0, damage_region = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseAttackSpeedPercent(int level) const { return level < 1 ? 0 : increase_attack_speed_percent; }
    float GetIncreaseAttackRangePercent(int level) const { return level < 2 ? 0 : increase_attack_range_percent; }
    float GetIncreaseDamagePercent(int level) const { return level < 4 ? 0 : increase_damage_percent; }

protected:
    std::vector<std::vector<float>> Figures() const override;
};

// Heroes have no refund; their level 3 gives decrease_time_debuff_time instead. Unlike the towers,
// they have getters for the level 5 figures, with the level test built in.
class UpgradeHeroPurpleData : public IUpgradeStarPurpleData {
public:
    float increase_move_speed_percent = 0, increase_crit_rate_percent = 0, increase_crit_damage_percent = 0;
    float decrease_time_debuff_time = 0;
    float bonus_damage_ignore_armor_percent = 0, bonus_damage_ignore_resistance_percent = 0;
    float reduce_take_damage_percent = 0, anti_debuff_time = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseMoveSpeedPercent(int level) const { return level < 1 ? 0 : increase_move_speed_percent; }
    float GetIncreaseCritRatePercent(int level) const { return level < 2 ? 0 : increase_crit_rate_percent; }
    // Shares the threshold of the crit rate, as the second upgrade grants both.
    float GetIncreaseCritDamagePercent(int level) const { return level < 2 ? 0 : increase_crit_damage_percent; }
    float GetDecreaseDebuffTime(int level) const { return level < 3 ? 0 : decrease_time_debuff_time; }
    float GetIgnoreArmorPercent(int level) const { return level < 4 ? 0 : bonus_damage_ignore_armor_percent; }
    float GetIgnoreResistancePercent(int level) const { return level < 4 ? 0 : bonus_damage_ignore_resistance_percent; }
    float GetReduceDamageTaken(int level) const { return level < 5 ? 0 : reduce_take_damage_percent; }
    float GetAntiDebuffTime(int level) const { return level < 5 ? 0 : anti_debuff_time; }

protected:
    std::vector<std::vector<float>> Figures() const override;
};
