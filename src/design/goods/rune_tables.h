#pragma once
#include "design/design_table.h"
#include "rune_item_data.h"
#include "rune_summon_data.h"
#include "rune_type_chance_data.h"

namespace Tables {
inline const DesignTable<RuneItemData> runes("RuneDataLoader/runesData", nullptr);  // by RuneType; set by LoadRunes
inline const DesignTable runeChests("RuneDataLoader/runeSummon", EachLine<RuneSummonItemData>(), 2);
inline const DesignTable runeTypeChances("RuneDataLoader/runeRateTypeText", EachLine<RuneTypeChanceData>());
}  // namespace Tables
