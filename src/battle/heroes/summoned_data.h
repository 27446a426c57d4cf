#pragma once
#include "design/readers.h"
#include "design/units/base_unit_data.h"

// The numbers of those whom a skill calls, a table for each kind.
class SummonedData : public BaseUnitData {
public:
    float detectRange = 0, restDelay = 0;  // as a hero: how far he sees, and the idle seconds before he rests

    void ParseData(const Row& row) override {
        BaseUnitData::ParseData(row);
        row.Read("regent_rate", hpRegen);
        row.Read("dame_type", damageType);
        row.Read("dame_ranged_type", rangedDamageType);
        row.Read("detect_range", detectRange);
        row.Read("time_cooldown_regent_rate", restDelay);
        for (const char* unusedColumn : {"exp_up_level", "time_revive", "move_speed_fast", "life_steal"}) {
            float ignored = 0;
            row.Read(unusedColumn, ignored);
        }
    }
};
