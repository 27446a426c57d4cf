#pragma once
#include "design/rows.h"

// The total experience at which a level of a battle pass ends. Rows are in the order of the levels.
class BattlePassExpData : public IParseData {
public:
    int level = 0, exp = 0;
    void ParseData(const Row& row) override;
};
