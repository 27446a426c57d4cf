#pragma once
#include "power_item_data.h"

// An upgrade of a power item, bought with stars. `type` is a value of the derived class's enum Type.
class PowerItemUpgradeData : public IParseData {
public:
    explicit PowerItemUpgradeData(const char* kind) : m_kind(kind) {}
    int type = 0;
    float value = 0;
    std::string GetDescription(const std::string& plainText) const;  // inserts the upgrade's numbers into its text
    virtual void ApplyUpgrade(PowerItemData& item) const = 0;
    void ParseData(const Row& row) override;

protected:
    virtual std::vector<float> TextValues() const { return {value}; }
    // Adds `change` to a stat of the item. If the result would be below 0, logs an error and changes nothing.
    void Add(const PowerItemData& item, const char* name, float& number, float change) const;

private:
    const char* m_kind;  // for logs
};

class MeteorUpgradeData : public PowerItemUpgradeData {
public:
    MeteorUpgradeData() : PowerItemUpgradeData("Meteor") {}
    enum Type { IGNORE_MAGIC_RESISTANCE, DECREASE_COOLDOWN, INCREASE_AOE, INCREASE_DAMAGE, CREATE_BURN_EFFECT };
    float burnPercent = 0;
    void ParseData(const Row& row) override;
    void ApplyUpgrade(PowerItemData& item) const override;

protected:
    std::vector<float> TextValues() const override { return {value, burnPercent}; }
};

class FrozenUpgradeData : public PowerItemUpgradeData {
public:
    FrozenUpgradeData() : PowerItemUpgradeData("Frozen") {}
    enum Type {
        INCREASE_DURATION,
        DECREASE_COOLDOWN,
        INCREASE_AOE,
        CREATE_TRUE_DAMAGE_EFFECT,
        DECREASE_ARMOR_RESISTANCE
    };
    void ApplyUpgrade(PowerItemData& item) const override;
};

class HealingUpgradeData : public PowerItemUpgradeData {
public:
    HealingUpgradeData() : PowerItemUpgradeData("Healing") {}
    enum Type { INCREASE_DURATION, DECREASE_COOLDOWN, INCREASE_AOE, INCREASE_HP_REGEN, CREATE_IMMORTAL_EFFECT };
    void ApplyUpgrade(PowerItemData& item) const override;
};

class CobbleUpgradeData : public PowerItemUpgradeData {
public:
    CobbleUpgradeData() : PowerItemUpgradeData("Cobble") {}
    enum Type {
        INCREASE_HP_ARMOR_RESISTANCE,
        DECREASE_COOLDOWN_BY_ATTACK,
        INCREASE_LIFE_STEAL,
        INCREASE_DAMAGE_ATTACK_SPEED,
        INCREASE_STUN
    };
    float increaseArmorResistance = 0, increaseAttackSpeed = 0, stunDuration = 0;
    void ParseData(const Row& row) override;
    void ApplyUpgrade(PowerItemData& item) const override;

protected:
    std::vector<float> TextValues() const override {  // a row sets at most one of these three fields
        return {value, increaseArmorResistance + increaseAttackSpeed + stunDuration};
    }
};

class LandMineUpgradeData : public PowerItemUpgradeData {
public:
    LandMineUpgradeData() : PowerItemUpgradeData("LandMine") {}
    enum Type { INCREASE_DAMAGE, DECREASE_COOLDOWN, INCREASE_AOE, INCREASE_STUN_DURATION, EXTRA_DAMAGE_INSTANT_KILL };
    float instantKillPercent = 0;
    void ParseData(const Row& row) override;
    void ApplyUpgrade(PowerItemData& item) const override;

protected:
    std::vector<float> TextValues() const override { return {value, instantKillPercent}; }
};
