#include "design/feature_tables.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_item_data.h"

// Conditions stand on the bundle's own lines.
static Draft<SaleBundleItemData> ReadWithConditions(const Table& table) {
    auto bundles = ReadItems<SaleBundleItemData>(table);
    for (const Row row : table) {
        if (row.Cell("condition_type").empty()) continue;
        auto condition = std::make_shared<SaleBundleConditionData>();
        condition->ParseData(row);
        bundles[size_t(row.Need<int>("item_id"))]->conditions.push_back(condition);
    }
    return bundles;
}

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {GREAT_WAR_CAMPAIGN_NORMAL, "great_war_campaign_normal", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_NORMAL_PRE, "great_war_campaign_normal_pre", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_NIGHTMARE, "great_war_campaign_nightmare", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_NIGHTMARE_PRE, "great_war_campaign_nightmare_pre", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_CHALLENGE, "great_war_campaign_challenge", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_CHALLENGE_PRE, "great_war_campaign_challenge_pre", Each<ShopItemData>()},
        {GREAT_WAR_BATTLE_PASS, "great_war_battle_pass", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_BONUS, "great_war_campaign_bonus", ReadThen<SaleBundleItemData>(ReadWithConditions)},
        {GREAT_WAR_CAMPAIGN_BONUS_PRE, "great_war_campaign_bonus_pre",
         ReadThen<SaleBundleItemData>(ReadWithConditions)},
        {GREAT_WAR_SHOP, "great_war_shop", ReadThen<SaleBundleItemData>(ReadWithConditions)},
    };
});
