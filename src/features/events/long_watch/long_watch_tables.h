#pragma once
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"

inline const DesignTable longWatchPasses("EventDataLoader/great_war_battle_pass", EachLine<ShopItemData>());

// Reads a table of packs whose rows also contain conditions for the packs, such as a map that the player must win.
TableReader<SaleBundleItemData> WithConditions();
