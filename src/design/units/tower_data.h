#pragma once
#include "base/types/tower_type.h"
#include "base_unit_data.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "design/upgrades/upgrade_levels.h"

// A tower's stats, including the player's upgrades. For barracks, health, armor, damage and attack speed are those of
// the soldiers.
struct TowerStats : UnitStats {
    int cost = 0, sellCost = 0;     // gold
    float soldierTrainingTime = 0;  // seconds; only for barracks
};

// One level or branch of a tower. In the tower's table, rows 0 to 3 are its levels, and 4 and 5 are other branches of
// the last level.
class BaseTowerData : public BaseUnitData {
public:
    int level = 0, branch = 0;
    int cost = 0, sellCost = 0;  // gold; sellCost includes the refund for lower levels
    float skillRefundPart = 0;   // fraction of the gold paid for skills

    void ParseData(const Row& row) override;
    TowerType GetTowerType() const { return TowerType(id); }
    int TableRow() const { return level + branch; }
    TowerStats StatsAt(UpgradeLevels levels) const;

protected:
    virtual void ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const = 0;
};

class ArcherTowerData : public BaseTowerData {
public:
    std::shared_ptr<const UpgradeArcherPurpleData> purpleData = std::make_shared<UpgradeArcherPurpleData>();
    const UpgradeArcherTowerData& UpgradeData() const { return UpgradeAs<UpgradeArcherTowerData>(); }

protected:
    void ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const override;
};

class BarrackTowerData : public BaseTowerData {
public:
    float soldierTrainingTime = 0, rallyRange = 0, rallyRange2 = 0;
    int soldierId = 0;
    std::shared_ptr<const UpgradeBarrackPurpleData> purpleData = std::make_shared<UpgradeBarrackPurpleData>();
    const UpgradeBarrackTowerData& UpgradeData() const { return UpgradeAs<UpgradeBarrackTowerData>(); }

    void ParseData(const Row& row) override;

protected:
    void ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const override;
};

// Barracks with an archer on the roof. With the barracks' upgrade levels, StatsAt returns the stats of the soldiers;
// with those of archer towers, the stats of the archer. Silver upgrades do not raise the archer's damage.
class ElfSentinelTowerData : public BarrackTowerData {
public:
    float rangedAttackInterval = 0;  // seconds between two shots
    std::shared_ptr<const UpgradeArcherTowerData> archerData = std::make_shared<UpgradeArcherTowerData>();
    std::shared_ptr<const UpgradeArcherPurpleData> archerPurpleData = std::make_shared<UpgradeArcherPurpleData>();

    void ParseData(const Row& row) override;

protected:
    void ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const override;
};

class GolemTowerData : public BaseTowerData {
public:
    float explodeRange = 0;
    std::shared_ptr<const UpgradeGolemPurpleData> purpleData = std::make_shared<UpgradeGolemPurpleData>();
    const UpgradeGolemTowerData& UpgradeData() const { return UpgradeAs<UpgradeGolemTowerData>(); }

    void ParseData(const Row& row) override;

protected:
    void ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const override;
};

class MageTowerData : public BaseTowerData {
public:
    float rallyRange = 0, rallyRange2 = 0;
    std::shared_ptr<const UpgradeMagePurpleData> purpleData = std::make_shared<UpgradeMagePurpleData>();
    const UpgradeMageTowerData& UpgradeData() const { return UpgradeAs<UpgradeMageTowerData>(); }

    void ParseData(const Row& row) override;

protected:
    void ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const override;
};
