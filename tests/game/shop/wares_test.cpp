#include "base/online/event_list.h"
#include "base/types/event_type.h"
#include "design/sale_bundle_item_data.h"
#include "features/offers/trigger_event_data.h"
#include "features/worldmap/hub_hooks.h"
#include "paying_store.h"
#include "player/event_data.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/purchase_data.h"
#include "player/purchases.h"
#include "player/shop/shop_data.h"

#include <cmath>
#include <random>
#include <set>

class Wares : public PayingPlayer {
protected:
    ~Wares() override { EventList::Read("[]"); }
    using Row = std::shared_ptr<const ShopItemData>;
    template<LocalDataType table, int row>
    static Row Of() {
        return BaseData::Instance().GetAllLocalData<ShopItemData>(table).at(size_t(row));
    }
    template<LocalDataType table, class T>
    static Row FirstOf() {
        return BaseData::Instance().GetLocalData<BundleABTest<T>>(table, 0)->GetFirstBundle(0);
    }
    static void Announce(const std::vector<EventType>& events) {
        const int64_t now = TimeManager::Instance().NowInSeconds();
        json list = json::array();
        for (const EventType event : events)
            list.push_back(
                {{"0", "run"}, {"1", int(event)}, {"2", ""}, {"3", ""}, {"4", now - 60}, {"5", now + 86400}});
        EventList::Read(list.dump());
    }
    void BeginAnew() {
        for (const std::string& key : settings.KeysFrom("")) settings.Delete(key);
        saver->ClearStack();
        BaseUser::Forget();
        BaseUser::Instance().LoadData();
    }
    // All that he has and that can be counted here, by kind and id.
    using Holdings = std::map<std::pair<ItemType, int>, float>;
    static Holdings All() {
        const Money& money = Profile<Money>();
        const ShopData& shop = Profile<ShopData>();
        const EventData::Dust& dust = Profile<EventData>().dust;
        Holdings all{{{ItemType::Gem, 0}, money.Gem()},
                     {{ItemType::Crystal, 0}, money.Crystal()},
                     {{ItemType::VipPoint, 0}, money.VipPoint()},
                     {{ItemType::RuneKeyOpen, 0}, money.RuneKeyNumber()},
                     {{ItemType::ANCIENT_COIN, 0}, float(money.AncientCoin())},
                     {{ItemType::Rune, 0}, float(Profile<Accessory>().RuneData().NumberBagCurrent())},
                     {{ItemType::Invest, 0}, float(shop.NumberInvestRemain())},
                     {{ItemType::SILVER_DUST, 0}, float(dust.silver)},
                     {{ItemType::GOLD_DUST, 0}, float(dust.gold)}};
        for (const BaseItem& item : Profile<Info>().Items) all[{ItemType::Power, item.Id}] = float(item.Quantity);
        for (const HeroItem& hero : Profile<Info>().Heroes) all[{ItemType::Hero, hero.Id}] = float(hero.IsUnlock());
        for (int line = 0; line < 4; ++line)
            all[{ItemType::UnlockTowerPurple, line}] = float(shop.CheckUnlockTowerPurple(line));
        return all;
    }
    static void Add(Holdings& all, const BaseItem& item, int sign = 1) {
        auto kind = all.find({item.ItemType(), item.Id});
        if (kind == all.end()) kind = all.find({item.ItemType(), 0});  // its rows have numbers, the purse has not
        if (kind != all.end()) kind->second += float(sign * item.Quantity);
    }
};

// Purse, goods, counters, and all of it again after a restart.
TEST_F(Wares, EachKindBringsWhatItSaysForItsPrice) {
    using enum LocalDataType;
    static constexpr auto deeds = [] { return &Profile<TriggerEventData>().deeds; };
    const struct {
        const char* name;
        Row (*row)();
        void (*open)() = [] {};
        std::vector<EventType> during = {};
    } wares[] = {
        {"gems", Of<ShopGem, 1>},
        {"crystals", Of<ShopCrystal, 0>},
        {"power items", Of<ShopItem, 0>},
        {"a pack of the shop", Of<ShopSaleBundle, 6>},
        {"a pack for old coins", Of<SHOP_ANCIENT_COIN, 0>},
        {"a purple tower", Of<ShopUnlockPurpleTower, 0>},
        {"a pack of the day", Of<SHOP_DAILY_BUNDLE, 1>},
        {"a pack of the week", Of<SHOP_WEEKLY_BUNDLE, 1>},
        {"a small card", Of<MONTHLY_CARDS_BUNDLE, 0>},
        {"a large card", Of<MONTHLY_CARDS_BUNDLE, 1>},
        {"presents for a month", Of<ShopInvest, 0>},
        {"the first purchase", FirstOf<FIRST_IAP_BUNDLE, SaleBundleItemData>},
        {"a map's pack", [] { return Row(OneTimeOffers::PacksOf(5).at(1)); },
         [] { Profile<TriggerEventData>().maps.Open(5); }},
        {"a victory's pack", Of<WINNING_OFFER_BUNDLE, 0>},
        {"a deeper mine", Of<CRYSTAL_MINE_RUSH_BUNDLE, 0>, [] { deeds()->mine.OpenFirst(); }},
        {"a deed's pack", Of<FLASH_SALE_CONDITION, 0>, [] { deeds()->Open(TriggerBundleType::GetRune5Star); }},
        {"no more videos", Of<REMOVE_AD_BUNDLE, 0>},
        {"a flash sale", Of<FLASH_SALE_BUNDLE, 0>, [] {}, {EventType::FLASH_SALE_PERSONAL}},
        {"a black friday", Of<BLACK_FRIDAY_BUNDLE, 0>, [] {}, {EventType::BLACK_FRIDAY_PERSONAL}},
        {"a hero on his way", Of<ZOZADUV_PRE_LAUNCH, 0>, [] {}, {EventType::ZOZADUV_PRE_LAUNCH}},
        {"his friends", Of<ZOZADUV_BLESSING, 0>, [] {}, {EventType::ZOZADUV_BLESSING}},
    };
    for (const auto& ware : wares) {
        SCOPED_TRACE(ware.name);
        BeginAnew();
        for (int map = 0; map < 25; ++map) Profile<Info>().Maps[size_t(map)].Star = 3;
        Announce(ware.during);
        HubHooks::RefreshDay();
        ware.open();
        const Row row = ware.row();
        const BaseItem price = row->CanBuyIAP() ? BaseItem() : Purchases::PriceOf(*row);
        if (price.Quantity > 0) RewardUtils::AddData(price, true, "test");

        const int purchases = Profile<ShopData>().NumberBuyIAP();
        Holdings expected = All();
        Gifts got;
        ASSERT_TRUE(Purchases::CanBuy(*row));
        Purchases::Buy(row, [&](bool isBought, const Gifts& gifts) { got = isBought ? gifts : Gifts(); });
        ASSERT_FALSE(got.empty());
        for (const auto& gift : got) Add(expected, *gift);
        Add(expected, price, -1);
        EXPECT_EQ(All(), expected);
        Restart();
        EXPECT_EQ(All(), expected) << "after a restart";
        EXPECT_EQ(Profile<ShopData>().NumberBuyIAP(), purchases + row->CanBuyIAP());
        EXPECT_EQ(Profile<ShopData>().CheckItemPurchased(row->productID), row->CanBuyIAP());
        EXPECT_TRUE(Profile<PurchaseData>().pending.empty());
    }
}

// Answers some frames later, if the game still runs then, and never forgets who has paid.
struct SlowStore : Store {
    std::vector<std::string> asked;
    std::set<std::string> paid;
    int payments = 0;
    void Buy(const std::string& order, const std::string&, const std::string&) override { asked.push_back(order); }
    void TellPaid() override {
        for (const std::string& order : std::set(paid)) answered.RaiseGuarded(order, true);
    }
    void Finish(const std::string& order) override { paid.erase(order); }
    void Answer(bool isPaid) {
        if (asked.empty()) return;
        const std::string order = asked.back();
        asked.pop_back();
        if (isPaid) paid.insert(order), ++payments;
        if (payments % 3 != 0) answered.RaiseGuarded(order, isPaid);  // else the game ends before it hears of it
    }
};

// Killed anywhere while he buys: what is gone from the purse has become goods, and what was paid for arrives once. SOAK
// makes it long; the seed tells how to repeat it.
TEST_F(Wares, PriceAndGoodsFitWhereverTheGameIsKilled) {
    const bool isLong = std::getenv("SOAK");
    const unsigned seed = isLong ? std::random_device()() : 1;
    std::mt19937 random(seed);
    Store::current = std::make_unique<SlowStore>();
    auto& store = static_cast<SlowStore&>(*Store::current);
    const Row gems = Of<LocalDataType::ShopGem, 1>(), crystals = Of<LocalDataType::WINNING_OFFER_BUNDLE, 0>();
    const auto in = [](const Row& row, ItemType type) {
        int sum = 0;
        for (const auto& gift : row->GetGifts()) sum += gift->ItemType() == type ? gift->Quantity : 0;
        return float(sum);
    };
    Profile<Money>().SetCrystal(1000), Profile<Money>().AddStackSaveData();
    Restart();
    const float gemsBefore = Profile<Money>().Gem();
    for (int round = 0; round < (isLong ? 1000 : 100); ++round) {
        for (int step = int(random() % 12); step > 0; --step) {
            if (random() % 2) Purchases::Buy(gems, [](bool, const Gifts&) {});
            if (random() % 4 == 0) Purchases::Buy(crystals, [](bool, const Gifts&) {});
            if (random() % 3 == 0) store.Answer(random() % 4 != 0);
            program.Frame(0.1f);
        }
        saver->ClearStack();  // killed
        store.asked.clear();
        BaseUser::Forget();
        BaseUser::Instance().LoadData();
        store.TellPaid();
        const Money& money = Profile<Money>();
        const float bought =
            (money.Gem() - gemsBefore - float(store.payments) * in(crystals, ItemType::Gem)) / in(gems, ItemType::Gem);
        ASSERT_EQ(bought, std::floor(bought)) << "seed " << seed << ", round " << round;
        ASSERT_EQ(money.Crystal(), 1000 + float(store.payments) * in(crystals, ItemType::Crystal) -
                                       bought * float(gems->ItemBuyQuantity))
            << "seed " << seed << ", round " << round;
        ASSERT_TRUE(store.paid.empty());
    }
    EXPECT_GT(store.payments, 10);
}
