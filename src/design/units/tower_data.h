#pragma once
#include "base/types/tower_type.h"
#include "base_unit_data.h"
#include "design/upgrades/upgrade_purple_data.h"

// One level or branch of a tower. Rows 0 to 3 of a line are its levels, 4 and 5 the other branches of the last level;
// GetTowerId is that position. In the totals, `upgrade` is the player's level in the line's upgrade tree and `purple`
// the one in the purple tree; the first argument does not count.
class BaseTowerData : public BaseUnitData {
public:
    int level = 0, branch = 0;
    int cost = 0, sellCost = 0;  // gold

    void ParseData(const Row& row) override;
    TowerType GetTowerType() const { return TowerType(id); }
    int GetTowerId() const { return level + branch; }
    virtual int GetTotalCost(int, int /*upgrade*/, int /*purple*/) const { return cost; }
    int GetTotalSellCost(int unit, int upgrade, int purple) const;

protected:
    virtual const UpgradeTowerPurpleData* Purple() const = 0;
};

class ArcherTowerData : public BaseTowerData {
public:
    std::shared_ptr<const UpgradeArcherPurpleData> purpleData = std::make_shared<UpgradeArcherPurpleData>();
    const UpgradeArcherTowerData& UpgradeData() const { return UpgradeAs<UpgradeArcherTowerData>(); }
    float GetCostReducedPercent(int upgrade, int purple) const;

    float GetTotalMaxRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalMinRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalAttackRange(int, int upgrade, int) const override;
    float GetTotalCritDamage(int, int, int purple) const override;
    float GetTotalAttackSpeed(int, int, int purple) const override;
    int GetTotalCost(int, int upgrade, int) const override;

protected:
    const UpgradeTowerPurpleData* Purple() const override { return purpleData.get(); }
};

// Health, armor, damage and attack speed are those of the soldiers.
class BarrackTowerData : public BaseTowerData {
public:
    float timeTrainNewSoldier = 0, rallyRange = 0, rallyRange2 = 0;
    int soldierId = 0;
    std::shared_ptr<const UpgradeBarrackPurpleData> purpleData = std::make_shared<UpgradeBarrackPurpleData>();
    const UpgradeBarrackTowerData& UpgradeData() const { return UpgradeAs<UpgradeBarrackTowerData>(); }
    float GetTotalTimeTrainNewSoldier(int, int upgrade, int) const;

    void ParseData(const Row& row) override;
    float GetTotalHealth(int, int upgrade, int purple) const override;
    float GetTotalArmor(int, int upgrade, int) const override;
    float GetTotalResistance(int, int upgrade, int) const override;
    float GetTotalMaxDamage(int, int upgrade, int purple) const override;
    float GetTotalMinDamage(int, int upgrade, int purple) const override;
    float GetTotalMaxRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalMinRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalAttackSpeed(int, int, int purple) const override;

protected:
    const UpgradeTowerPurpleData* Purple() const override { return purpleData.get(); }
    float WithDamage(float damage, int upgrade, int purple) const;
};

// Barracks whose soldiers also shoot: their bows follow the upgrades of the archers.
class ElfSentinelTowerData : public BarrackTowerData {
public:
    float rangedAttackSpeed = 0;  // seconds between two arrows
    std::shared_ptr<const UpgradeArcherTowerData> archerData = std::make_shared<UpgradeArcherTowerData>();
    std::shared_ptr<const UpgradeArcherPurpleData> archerPurpleData = std::make_shared<UpgradeArcherPurpleData>();
    float GetCostReducedPercent(int upgrade, int purple) const;

    void ParseData(const Row& row) override;
    float GetTotalMaxRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalMinRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalAttackRange(int, int upgrade, int) const override;
    float GetTotalCritDamage(int, int, int purple) const override;
    int GetTotalCost(int, int upgrade, int) const override;
};

class GolemTowerData : public BaseTowerData {
public:
    float explodeRange = 0;
    std::shared_ptr<const UpgradeGolemPurpleData> purpleData = std::make_shared<UpgradeGolemPurpleData>();
    const UpgradeGolemTowerData& UpgradeData() const { return UpgradeAs<UpgradeGolemTowerData>(); }
    float GetCostReducedPercent(int upgrade, int purple) const;

    void ParseData(const Row& row) override;
    float GetTotalMaxRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalMinRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalAttackRange(int, int upgrade, int) const override;
    float GetTotalCritChance(int, int, int purple) const override;
    int GetTotalCost(int, int upgrade, int) const override;

protected:
    const UpgradeTowerPurpleData* Purple() const override { return purpleData.get(); }
    float WithDamage(float damage, int upgrade, int purple) const;
};

class MageTowerData : public BaseTowerData {
public:
    float rallyRange = 0, rallyRange2 = 0;
    std::shared_ptr<const UpgradeMagePurpleData> purpleData = std::make_shared<UpgradeMagePurpleData>();
    const UpgradeMageTowerData& UpgradeData() const { return UpgradeAs<UpgradeMageTowerData>(); }

    void ParseData(const Row& row) override;
    float GetTotalMaxRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalMinRangeDamage(int, int upgrade, int purple) const override;
    float GetTotalAttackRange(int, int upgrade, int purple) const override;
    float GetTotalAttackSpeed(int, int upgrade, int purple) const override;

protected:
    const UpgradeTowerPurpleData* Purple() const override { return purpleData.get(); }
    float WithDamage(float damage, int upgrade, int purple) const;
};
