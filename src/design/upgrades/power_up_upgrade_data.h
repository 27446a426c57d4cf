#pragma once
#include "power_up_item_data.h"

// One upgrade of a power item, bought with stars. The numbers of its type are those of the item's own list.
class PowerUpUpgradeData : public IParseData {
public:
    explicit PowerUpUpgradeData(const char* kind) : m_kind(kind) {}
    int type = 0;
    float value = 0;
    // The upgrade's text with its numbers put in; `index` is its place among the item's upgrades.
    std::string GetDescription(int index, const std::string& plainText) const;
    virtual void ApplyUpgrade(PowerUpItemData& item) const = 0;
    void ParseData(const Row& row) override;

protected:
    virtual std::vector<float> Figures(int) const { return {value}; }
    // A number never falls below 0: such an upgrade is told in the log and leaves it as it was.
    void Add(const PowerUpItemData& item, const char* name, float& number, float change) const;

private:
    const char* m_kind;  // for logs
};

class MeteorUpgradeData : public PowerUpUpgradeData {
public:
    MeteorUpgradeData() : PowerUpUpgradeData("Meteor") {}
    enum Type { IGNORE_MAGIC_RESISTANCE, DECREASE_COOLDOWN, INCREASE_AOE, INCREASE_DAMAGE, CREATE_BURN_EFFECT };
    float burnPercent = 0;
    void ParseData(const Row& row) override;
    void ApplyUpgrade(PowerUpItemData& item) const override;

protected:
    std::vector<float> Figures(int) const override { return {value, burnPercent}; }
};

class FrozenUpgradeData : public PowerUpUpgradeData {
public:
    FrozenUpgradeData() : PowerUpUpgradeData("Frozen") {}
    enum Type {
        INCREASE_DURATION,
        DECREASE_COOLDOWN,
        INCREASE_AOE,
        CREATE_TRUE_DAMAGE_EFFECT,
        DECREASE_ARMOR_RESISTANCE
    };
    void ApplyUpgrade(PowerUpItemData& item) const override;
};

class HealingUpgradeData : public PowerUpUpgradeData {
public:
    HealingUpgradeData() : PowerUpUpgradeData("Healing") {}
    enum Type { INCREASE_DURATION, DECREASE_COOLDOWN, INCREASE_AOE, INCREASE_HP_REGEN, CREATE_IMMORTAL_EFFECT };
    void ApplyUpgrade(PowerUpItemData& item) const override;
};

class CobbleUpgradeData : public PowerUpUpgradeData {
public:
    CobbleUpgradeData() : PowerUpUpgradeData("Cobble") {}
    enum Type {
        INCREASE_HP_ARMOR_RESISTANCE,
        DECREASE_COOLDOWN_BY_ATTACK,
        INCREASE_LIFE_STEAL,
        INCREASE_DAMAGE_ATTACK_SPEED,
        INCREASE_STUN
    };
    float increaseArmorResistance = 0, increaseAttackSpeed = 0, stunDuration = 0;
    void ParseData(const Row& row) override;
    void ApplyUpgrade(PowerUpItemData& item) const override;

protected:
    std::vector<float> Figures(int) const override {  // a row has one of the three at most
        return {value, increaseArmorResistance + increaseAttackSpeed + stunDuration};
    }
};

class LandMineUpgradeData : public PowerUpUpgradeData {
public:
    LandMineUpgradeData() : PowerUpUpgradeData("LandMine") {}
    enum Type { INCREASE_DAMAGE, DECREASE_COOLDOWN, INCREASE_AOE, INCREASE_STUN_DURATION, EXTRA_DAMAGE_INSTANT_KILL };
    float instantKillHp = 0;
    void ParseData(const Row& row) override;
    void ApplyUpgrade(PowerUpItemData& item) const override;

protected:
    std::vector<float> Figures(int) const override { return {value, instantKillHp}; }
};
