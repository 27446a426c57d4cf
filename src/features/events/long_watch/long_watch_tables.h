#pragma once
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"

inline const DesignTable longWatchPasses("EventDataLoader/great_war_battle_pass", EachLine<ShopItemData>());

// Packs whose conditions stand in the same table.
TableReader<SaleBundleItemData> WithConditions();
