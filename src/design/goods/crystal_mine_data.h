#pragma once
#include "design/rows.h"

// A level of the crystal mine.
class CrystalMineData : public IParseData {
public:
    int level = 0;
    int storage = 0;            // the most crystals that can wait to be collected
    int productionRate = 0;     // crystals per hour
    int gemCost = 0, time = 0;  // price and seconds of the upgrade to this level
    void ParseData(const Row& row) override;
};
