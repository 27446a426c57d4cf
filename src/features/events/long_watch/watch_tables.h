#pragma once
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"

inline const DesignTable watchPasses("EventDataLoader/great_war_battle_pass", Each<ShopItemData>());

// Packs whose conditions stand in the same table.
TableReader<SaleBundleItemData> WithConditions();
