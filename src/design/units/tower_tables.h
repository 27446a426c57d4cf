#pragma once
#include "design/design_table.h"
#include "tower_data.h"

// Rows are the levels of a tower, then its other branches. LoadTowers sets them.
namespace Tables {
inline const DesignTable<ArcherTowerData> archers("TowerDataLoader/archerTower", nullptr);
inline const DesignTable<BarrackTowerData> barracks("TowerDataLoader/barrackTower", nullptr);
inline const DesignTable<MageTowerData> mages("TowerDataLoader/mageTower", nullptr);
inline const DesignTable<GolemTowerData> golems("TowerDataLoader/golemTower", nullptr);
inline const DesignTable<ElfSentinelTowerData> elfSentinels("TowerDataLoader/elfBarrackTower", nullptr);
}  // namespace Tables
