#pragma once
#include "design/rows.h"

// What the crystal mine yields at one level.
class CrystalMineData : public IParseData {
public:
    int level = 0;
    int storage = 0;            // no more than this waits to be collected
    int productionRate = 0;     // an hour
    int gemCost = 0, time = 0;  // of the way to this level; seconds
    void ParseData(const Row& row) override;
};
