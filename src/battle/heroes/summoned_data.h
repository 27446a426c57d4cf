#pragma once
#include "design/design_table.h"
#include "design/units/base_unit_data.h"

// Stats of the units that a skill summons, with a table for each kind.
class SummonedData : public BaseUnitData {
public:
    float detectRange = 0, restDelay = 0;  // restDelay: idle seconds before the unit rests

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
