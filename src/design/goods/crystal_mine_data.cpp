#include "crystal_mine_data.h"

#include "design/table.h"

void CrystalMineData::ParseData(const Row& row) {
    row.Read("level", level);
    row.Read("storage", storage);
    row.Read("production_rate", productionRate);
    row.Read("gem_cost", gemCost);
    row.Read("time", time);
}
