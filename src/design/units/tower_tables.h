#pragma once
#include "design/design_table.h"
#include "tower_data.h"

// The rows of a tower are its levels, then the other branches of the last level. LoadTowers fills the tables.
namespace Tables {
inline const DesignTable<ArcherTowerData> archers("TowerDataLoader/archerTower", nullptr);
inline const DesignTable<BarrackTowerData> barracks("TowerDataLoader/barrackTower", nullptr);
inline const DesignTable<MageTowerData> mages("TowerDataLoader/mageTower", nullptr);
inline const DesignTable<GolemTowerData> golems("TowerDataLoader/golemTower", nullptr);
inline const DesignTable<ElfSentinelTowerData> elfSentinels("TowerDataLoader/elfBarrackTower", nullptr);
}  // namespace Tables
