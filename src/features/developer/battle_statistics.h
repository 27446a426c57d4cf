#pragma once
#include "base/types/item_type.h"
#include "battle/units/base_unit.h"

// The damage that each kind of unit has dealt and taken in the running battle, and the health that it has regained.
// Counted only in test builds.
class BattleStatistics {
public:
    struct Record {
        std::string name, picture;
        ItemType kind = ItemType::None;
        float damageDealt = 0, healthRestored = 0, damageTaken = 0;
    };
    static std::vector<Record> All();  // sorted by damage dealt
};
