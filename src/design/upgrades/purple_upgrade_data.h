#pragma once
#include "design/rows.h"

// The upgrades that players buy with violet stars, for one tower type or for all heroes. Each value belongs to an
// upgrade level. Getters return 0 if the player's level is lower. Percents are stored as fractions.
class PurpleUpgradeData : public IParseData {
public:
    // Returns the text of upgrade level `index` + 1 with its numbers.
    std::string GetDescription(int index, const std::string& plainText) const;

protected:
    virtual std::vector<std::vector<float>> TextValues() const = 0;
};

class UpgradeTowerPurpleData : public PurpleUpgradeData {
public:
    float refundGoldPercent = 0;  // part of the usual loss that selling a tower refunds
};

class UpgradeArcherPurpleData : public UpgradeTowerPurpleData {
public:
    float increaseDamagePercent = 0, increaseCritDamagePercent = 0, increaseAttackSpeedPercent = 0;
    float bonusDamageRate = 0, bonusDamageByResistancePercent = 0, bonusDamageByArmorPercent = 0;
    float bonusAttackSpeedPercent = 0, bonusAttackSpeedTime = 0;
    void ParseData(const Row& row) override;
    float GetDamageBonusPercent(int level) const { return level < 1 ? 0 : increaseDamagePercent; }
    float GetIncreaseCritDamagePercent(int level) const { return level < 2 ? 0 : increaseCritDamagePercent; }
    float GetAttackSpeedPercent(int level) const { return level < 4 ? 0 : increaseAttackSpeedPercent; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

class UpgradeBarrackPurpleData : public UpgradeTowerPurpleData {
public:
    float increaseAttackSpeedPercent = 0, increaseHealthPercent = 0, increaseDamagePercent = 0;
    float attackRatePercent = 0, stunTime = 0, bonusDamageFromStunPercent = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseAttackSpeedPercent(int level) const { return level < 1 ? 0 : increaseAttackSpeedPercent; }
    float GetIncreaseHealthPercent(int level) const { return level < 2 ? 0 : increaseHealthPercent; }
    float GetIncreaseDamagePercent(int level) const { return level < 4 ? 0 : increaseDamagePercent; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

class UpgradeGolemPurpleData : public UpgradeTowerPurpleData {
public:
    float increaseDamagePercent = 0, increaseCritRatePercent = 0, ignoreArmorTargetPercent = 0;
    float increaseAttackSpeedPercent = 0, attackSpeedStack = 0, increaseAttackSpeedTime = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseDamagePercent(int level) const { return level < 1 ? 0 : increaseDamagePercent; }
    float GetIncreaseCritRatePercent(int level) const { return level < 2 ? 0 : increaseCritRatePercent; }
    float GetIgnoreArmorTargetPercent(int level) const { return level < 4 ? 0 : ignoreArmorTargetPercent; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

class UpgradeMagePurpleData : public UpgradeTowerPurpleData {
public:
    float increaseAttackSpeedPercent = 0, increaseAttackRangePercent = 0, increaseDamagePercent = 0;
    float attackStack = 0, attackDamageAoe = 0, slowPercent = 0, slowTime = 0, damageRadius = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseAttackSpeedPercent(int level) const { return level < 1 ? 0 : increaseAttackSpeedPercent; }
    float GetIncreaseAttackRangePercent(int level) const { return level < 2 ? 0 : increaseAttackRangePercent; }
    float GetIncreaseDamagePercent(int level) const { return level < 4 ? 0 : increaseDamagePercent; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

class UpgradeHeroPurpleData : public PurpleUpgradeData {
public:
    float increaseMoveSpeedPercent = 0, increaseCritRatePercent = 0, increaseCritDamagePercent = 0;
    float debuffTimeReduction = 0;
    float bonusDamageIgnoreArmorPercent = 0, bonusDamageIgnoreResistancePercent = 0;
    float damageTakenReductionPercent = 0, antiDebuffTime = 0;
    void ParseData(const Row& row) override;
    float GetIncreaseMoveSpeedPercent(int level) const { return level < 1 ? 0 : increaseMoveSpeedPercent; }
    float GetIncreaseCritRatePercent(int level) const { return level < 2 ? 0 : increaseCritRatePercent; }
    float GetIncreaseCritDamagePercent(int level) const { return level < 2 ? 0 : increaseCritDamagePercent; }
    float GetDecreaseDebuffTime(int level) const { return level < 3 ? 0 : debuffTimeReduction; }
    float GetIgnoreArmorPercent(int level) const { return level < 4 ? 0 : bonusDamageIgnoreArmorPercent; }
    float GetIgnoreResistancePercent(int level) const { return level < 4 ? 0 : bonusDamageIgnoreResistancePercent; }
    float GetReduceDamageTaken(int level) const { return level < 5 ? 0 : damageTakenReductionPercent; }
    float GetAntiDebuffTime(int level) const { return level < 5 ? 0 : antiDebuffTime; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};
