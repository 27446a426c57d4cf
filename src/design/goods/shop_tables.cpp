#include "base/build_settings.h"
#include "black_market_item_data.h"
#include "design/loaders.h"
#include "design/table_list.h"
#include "offer_data.h"
#include "random_item_data.h"
#include "rune_item_data.h"
#include "rune_rate_type_data.h"
#include "rune_summon_data.h"
#include "sale_bundle_item_data.h"
#include "vip_item_data.h"

// Bundle 13 is the one whose heroes the player chooses.
static Draft<SaleBundleItemData> ReadShopBundles(const Table& table) {
    return ReadItems<SaleBundleItemData>(table, [](int id) -> std::shared_ptr<SaleBundleItemData> {
        return id == 13 ? std::make_shared<SaleBundleSpecialItemData>() : std::make_shared<SaleBundleItemData>();
    });
}

static void AddConditions(Draft<SaleBundleItemData>& bundles) {
    ReadChecked("ShopDataLoader/saleBundleCondition", [&](const Table& table) {
        for (const Row row : table) {
            auto condition = std::make_shared<SaleBundleConditionData>();
            condition->ParseData(row);
            const auto id = size_t(row.Need<int>("item_id"));
            if (id >= bundles.size()) row.Fail("item_id", "a bundle of saleBundle.csv");
            bundles[id]->conditions.push_back(condition);
        }
        return 0;
    });
}

static void AreCards(Draft<SaleBundleItemData>& bundles) {
    bundles[0]->SetItemType(ItemType::MINI_MONTHLY_CARD);
    bundles[1]->SetItemType(ItemType::SUPER_MONTHLY_CARD);
}

static void LoadVip(DesignTables& tables) {
    const std::string folder = "VipDataLoader/";
    const auto buffs = ReadChecked(folder + "vipBuff", ReadEach<VipBuffItemData>);
    const auto prices =
        ReadChecked(folder + "vipPrice", ReadEach<ShopItemData>, size_t(BuildSettings::Instance().limitNumberVip + 1));
    const auto levels = ReadChecked(folder + "vipStats", [&](const Table& table) {
        auto list = ReadGroups<VipItemData>(table, "id");
        if (list.size() != prices.size())
            table.Fail(1, "expected " + std::to_string(prices.size()) + " levels as in vipPrice.csv, found " +
                              std::to_string(list.size()));
        return list;
    });
    for (size_t i = 0; i < levels.size(); ++i) {
        levels[i]->vipPoint = prices[i]->price;
        for (const int id : levels[i]->buffsId)
            if (id >= 0 && size_t(id) < buffs.size()) levels[i]->buffs.push_back(buffs[size_t(id)]);
    }
    tables.SetLocalData(buffs, LocalDataType::VipBuffItem);
    tables.SetLocalData(levels, LocalDataType::VipItem);
    LoadTables(tables, "VipDataLoader", {{LocalDataType::VipCrystalMine, "vipCrystalMine", Values<float>("percent")}});
}

static void LoadRunes(DesignTables& tables, const TextOfKey& text) {
    const std::string folder = "RuneDataLoader/";
    const auto prices = ReadChecked(folder + "runeCompose", ReadEach<RunePrice>,
                                    size_t(BuildSettings::Instance().limitMaxStarRune + 1));
    const auto steps = ReadChecked(folder + "runeEnhance", ReadEach<RuneEnhanceItemData>,
                                   size_t(BuildSettings::Instance().limitMaxEnhanceRune + 1));
    Draft<RuneItemData> kinds;
    for (int kind = 0; kind < int(RuneType::None); ++kind) {
        auto rune = kinds.emplace_back(ReadFirst<RuneItemData>(folder + "runesData/" + std::to_string(kind)));
        if (rune->id != kind)
            throw TableError(folder + "runesData/" + std::to_string(kind) + ".csv:2: id: not this kind");
        rune->myName = text("rune/runename_" + std::to_string(kind));
        rune->price = {prices.begin(), prices.end()};
        rune->enhance = {steps.begin(), steps.end()};
    }
    tables.SetLocalData(kinds, LocalDataType::RuneKind);
    tables.configData.maxNumberRune = int(kinds.size());
    LoadTables(tables, "RuneDataLoader",
               {{LocalDataType::RuneSummon, "runeSummon", Each<RuneSummonItemData>(), 2},
                {LocalDataType::RUNE_RATE_TYPE_DATA, "runeRateTypeText", Each<RuneRateTypeItemData>()}});
}

// All lines of a map make its offer, those of one "item_id" a bundle in it.
static Draft<OneTimeOfferItemData> ReadOneTimeOffers(const Table& table) {
    Draft<OneTimeOfferItemData> offers;
    std::map<std::pair<int, int>, std::shared_ptr<SaleOneTimeOfferItemData>> bundles;
    for (const Row row : table) {
        const int map = row.Need<int>("unlock_map_id");
        auto& bundle = bundles[{map, row.Need<int>("item_id")}];
        if (!bundle) {
            bundle = std::make_shared<SaleOneTimeOfferItemData>();
            bundle->ParseData(row);
            bundle->mapId = map;
            bundle->SetType(row.Need<int>("item_type"));
            auto offer = std::ranges::find_if(offers, [&](const auto& one) { return one->unlockMapId == map; });
            if (offer == offers.end()) {
                offers.push_back(std::make_shared<OneTimeOfferItemData>());
                offer = offers.end() - 1;
                (*offer)->unlockMapId = map;
            }
            (*offer)->itemList.push_back(bundle);
        }
        bundle->AddData(row);
    }
    return offers;
}

static Draft<WinningOfferConditionItemData> ReadWinningConditions(const Table& table) {
    Draft<WinningOfferConditionItemData> list;
    for (const Row row : table) {
        const int id = row.Need<int>("item_id");
        auto found = std::ranges::find_if(list, [&](const auto& one) { return one->id == id; });
        if (found == list.end()) {
            list.push_back(std::make_shared<WinningOfferConditionItemData>());
            found = list.end() - 1;
            (*found)->id = id;
            (*found)->difficultyType = row.Need<DifficultyType>("difficulty_type");
        }
        row.Has("difficulty_type");
        (*found)->unlockMaps.insert(row.Need<int>("unlock_map_id"));
    }
    return list;
}

template<class T>
static void LoadVariants(DesignTables& tables, LocalDataType type, std::initializer_list<std::string> files) {
    auto test = std::make_shared<BundleABTest<T>>();
    for (const std::string& file : files) {
        const auto list = ReadChecked(file, [](const Table& table) { return ReadItems<T>(table); });
        test->packs.emplace_back(list.begin(), list.end());
    }
    tables.SetLocalData(Rows<DesignRow>{test}, type);
}

void LoadShop(DesignTables& tables, const TextOfKey& text) {
    using enum LocalDataType;
    LoadTables(tables, "ShopDataLoader",
               {{ShopGem, "gemShop", Each<ShopGemItemData>()},
                {ShopCrystal, "crystalShop", Each<ShopItemData>()},
                {SHOP_CRYSTAL_SALE, "crystalSaleShop", Each<ShopItemData>()},
                {ShopItem, "powerUpShop", Each<ShopItemData>(Typed(ItemType::Power))},
                {ShopSaleBundle, "saleBundle",
                 ReadThen<SaleBundleItemData>(ReadShopBundles, Typed(ItemType::SaleBundle), AddConditions)},
                {ShopUnlockPurpleTower, "unlockPurpleTowerDataText",
                 Each<ShopUnlockHeroItemData>(Typed(ItemType::UnlockTowerPurple))},
                {SHOP_ANCIENT_COIN, "ancientCoinShop", Items<SaleBundleItemData>()},
                {SHOP_DAILY_BUNDLE, "dailyBundle", Items<ShopBundleItemData>()},
                {SHOP_WEEKLY_BUNDLE, "weeklyBundle", Items<ShopBundleItemData>()}});
    LoadTables(tables, "InvestBundleDataLoader",
               {{GiftInvest, "invest", Groups<InvestItemData>("item_id")},
                {ShopInvest, "investBundle", Each<ShopItemData>()}});
    const auto filled = WithoutEmpty(&SaleBundleItemData::itemList);
    LoadTables(tables, "MonthlyCardsDataLoader",
               {{MONTHLY_CARDS, "monthlyCards", Items<GiftItemLocalData>(WithoutEmpty(&GiftItemLocalData::itemsData))},
                {MONTHLY_CARDS_BUNDLE, "monthlyCardsBundle", Items<SaleBundleItemData>(filled, AreCards), 2},
                {MONTHLY_CARDS_BUNDLE_FIRST_PURCHASE, "monthlyCardsBundleFirstPurchase",
                 Items<SaleBundleItemData>(filled, AreCards), 2}});
    LoadVariants<SaleBundleStarterPackItemData>(
        tables, STATER_PACK, {"StarterPackDataLoader/starterPack", "StarterPackDataLoader/starterPack1"});
    LoadVariants<SaleBundleItemData>(tables, FIRST_IAP_BUNDLE,
                                     {"FirstIAPDataLoader/defaultData", "FirstIAPDataLoader/variantAData"});
    LoadTables(tables, "BlackMarketDataLoader", {{SECRET_CHEST, "secretChest", RandomRoot()}});
    LoadTables(tables, "FlashSaleCampaignDataLoader",
               {{ONE_TIME_OFFER, "oneTimeOffer", ReadThen<OneTimeOfferItemData>(ReadOneTimeOffers)},
                {WINNING_OFFER_BUNDLE, "winningOfferBundle", Items<SaleBundleItemData>()},
                {WINNING_OFFER_CONDITION, "winningOfferCondition",
                 ReadThen<WinningOfferConditionItemData>(ReadWinningConditions)}});
    LoadTables(tables, "FlashSaleConditionDataLoader",
               {{CRYSTAL_MINE_RUSH_BUNDLE, "crystalMineRushBundle", Items<SaleBundleCrystalMineRushItemData>()},
                {FLASH_SALE_CONDITION, "flashSaleConditionBundle", Items<FlashSaleConditionItemData>()}});
    LoadVip(tables);
    LoadRunes(tables, text);
}
