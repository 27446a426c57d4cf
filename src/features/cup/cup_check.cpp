#include "base/content_check.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/design_tables.h"
#include "design/table.h"
#include "design/units/hero_tables.h"

// A boost must keep a hero's stats in proportion: a value in the wrong unit would decide the whole cup.
static const ContentCheck boosts("cup hero boosts", [](ContentCheck::Faults& faults) {
    constexpr float kMaxFactor = 3, kMargin = 0.25f;  // the margin is for chances and shares near 0
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    if (Tables::heroes.RowsIn(tables).empty()) return;  // another check reports broken tables
    for (const std::string& name : Table::Names()) {
        if (!name.starts_with("TournamentDataLoader/") || !name.ends_with("BuffStat")) continue;
        for (const Row row : Table::Open(name)) {
            StatBuffData buff;
            buff.ParseData(row);
            for (float HeroStats::*stat : BaseHeroDataModule::StatFieldsOf(buff.statType)) {
                float best = 0;
                for (const auto& hero : Tables::heroes.RowsIn(tables))
                    best = std::max(best, hero->ComputeStats({}).total.*stat);
                const float buffed = BaseHeroDataModule::BuffedValue(buff, best);
                if (buffed <= best * kMaxFactor + kMargin && buffed >= best / kMaxFactor) continue;
                faults.Add(row.Location(), "value: out of all proportion to what heroes have");
                break;
            }
        }
    }
});
