#include "base/content_check.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/design_tables.h"
#include "design/table.h"
#include "design/units/hero_tables.h"

// Whoever is in form is better than the others, not another hero: a number in the wrong unit decides the whole cup.
static const ContentCheck form("heroes in form", [](ContentCheck::Faults& faults) {
    constexpr float kTimes = 3, kOfNothing = 0.25f;  // chances and shares begin near 0
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    if (Tables::heroes.RowsIn(tables).empty()) return;  // broken ones are told elsewhere
    for (const std::string& name : Table::Names()) {
        if (!name.starts_with("TournamentDataLoader/") || !name.ends_with("BuffStat")) continue;
        for (const Row row : Table::Open(name)) {
            StatBuffData buff;
            buff.ParseData(row);
            for (float HeroStats::*number : BaseHeroDataModule::StatFieldsOf(buff.statType)) {
                float best = 0;
                for (const auto& hero : Tables::heroes.RowsIn(tables))
                    best = std::max(best, hero->ComputeStats({}).total.*number);
                const float lent = BaseHeroDataModule::BuffedValue(buff, best);
                if (lent <= best * kTimes + kOfNothing && lent >= best / kTimes) continue;
                faults.Add(row.Location(), "value: out of all proportion to what heroes have");
                break;
            }
        }
    }
});
