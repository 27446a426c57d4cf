#include "base/content_check.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/design_tables.h"
#include "design/table.h"
#include "design/units/hero_tables.h"

// Whoever is in form is better than the others, not another hero: a number in the wrong unit decides the whole cup.
static const ContentCheck form("heroes in form", [](ContentCheck::Faults& faults) {
    constexpr float kTimes = 3, kOfNothing = 0.25f;  // chances and shares begin near 0
    const DesignTables tables = DesignTables::LoadReadable();
    if (Tables::heroes.In(tables).empty()) return;  // broken ones are told elsewhere
    for (const std::string& name : Table::Names()) {
        if (!name.starts_with("TournamentDataLoader/") || !name.ends_with("BuffStat")) continue;
        for (const Row row : Table::Open(name)) {
            StatItemLocalData buff;
            buff.ParseData(row);
            for (float HeroStats::*number : BaseHeroDataModule::NumbersOf(buff.statType)) {
                float best = 0;
                for (const auto& hero : Tables::heroes.In(tables))
                    best = std::max(best, hero->StrengthWith({}).total.*number);
                const float lent = BaseHeroDataModule::GetStatBonusValue(buff, best);
                if (lent <= best * kTimes + kOfNothing && lent >= best / kTimes) continue;
                faults.Add(row.Place(), "value: out of all proportion to what heroes have");
                break;
            }
        }
    }
});
