#pragma once
#include "base/types/item_type.h"
#include "battle/units/base_unit.h"

// Damage and healing by each kind of unit in the running battle. Counted only in test builds.
class BattleStatistics {
public:
    struct Record {
        std::string name, picture;
        ItemType kind = ItemType::None;
        float damageDealt = 0, healthRestored = 0, damageTaken = 0;
    };
    static std::vector<Record> All();  // sorted by damage dealt
};
