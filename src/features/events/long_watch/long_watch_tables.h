#pragma once
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"

inline const DesignTable longWatchPasses("EventDataLoader/great_war_battle_pass", EachLine<ShopItemData>());

// Reads packs with conditions, which are in the same table.
TableReader<SaleBundleItemData> WithConditions();
