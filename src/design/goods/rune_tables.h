#pragma once
#include "design/design_table.h"
#include "rune_item_data.h"
#include "rune_rate_type_data.h"
#include "rune_summon_data.h"

namespace Tables {
inline const DesignTable<RuneItemData> runes("RuneDataLoader/runesData", nullptr);  // by RuneType; filled by LoadRunes
inline const DesignTable runeChests("RuneDataLoader/runeSummon", Each<RuneSummonItemData>(), 2);
inline const DesignTable runeKindChances("RuneDataLoader/runeRateTypeText", Each<RuneRateTypeItemData>());
}  // namespace Tables
