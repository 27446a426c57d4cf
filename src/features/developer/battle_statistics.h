#pragma once
#include "base/types/item_type.h"
#include "battle/units/base_unit.h"

// What each kind of unit has done in the running battle. Only builds for tests count.
class BattleStatistics {
public:
    struct Record {
        std::string name, picture;
        ItemType kind = ItemType::None;
        float damageDealt = 0, healthRestored = 0, damageTaken = 0;
    };
    static std::vector<Record> All();  // most damage first
};
