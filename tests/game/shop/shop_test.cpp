#include "../played_screens.h"
#include "../table_rows.h"
#include "app/root_scene.h"
#include "base/game_clock.h"
#include "battle/battle_setup.h"
#include "design/game_tables.h"
#include "features/heroes/hero_shop.h"
#include "features/shop/shop_tabs.h"
#include "features/worldmap/hub_hooks.h"
#include "manual_store.h"
#include "player/ads_data.h"
#include "player/money.h"
#include "player/player_dialogs.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"

#include <SDL.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

class Shop : public PlayedScreens {
protected:
    Shop() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        PaymentService::current = std::make_unique<ManualStore>();
    }
    ~Shop() override { PaymentService::current.reset(); }
    ManualStore& GetStore() { return static_cast<ManualStore&>(*PaymentService::current); }
    static std::shared_ptr<const ShopItemData> FindRow(ShopTab tab, int id) {
        for (const auto& row : GoodsOn(tab))
            if (row->id == id) return row;
        return nullptr;
    }
    void Buy(ShopTab tab, int id) {
        Purchases::Buy(FindRow(tab, id), [this](bool isBought, const Gifts&) { answers += isBought ? "yes " : "no "; });
    }
    std::string answers;
};

TEST_F(Shop, TakesThePriceAndGivesTheGoods) {
    Profile<Money>().SetCrystals(60);
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().OpenMain(ShopSceneParams{0});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap GemPageGoods/Item_1/Buy\nrun 0.1\nexpect HudText/Line Gems x55\n"),
              "");
    EXPECT_EQ(Profile<Money>().Crystals(), 10);
    EXPECT_EQ(Profile<Money>().Gems(), gems + 55);
    ASSERT_EQ(Play("tap GemPageGoods/Item_1/Buy\nrun 0.5\n"), "");
    EXPECT_EQ(Profile<Money>().Crystals(), 10) << "too little for a second one";
    EXPECT_EQ(Profile<Money>().Gems(), gems + 55);
}

// Without a graphics chip, drawing the whole shop for a badge that moves would take a quarter of a processor core.
TEST_F(Shop, MovingBadgesAreDrawnAlone) {
    ScreenStack::Instance().OpenMain(ShopSceneParams{0});
    ASSERT_EQ(Play("wait ShopScene\nrun 2\n"), "");
    const SDL_Surface* screen = SDL_GetWindowSurface(SDL_RenderGetWindow(program.renderer));
    uint32_t& farPixel = static_cast<uint32_t*>(screen->pixels)[(screen->h - 1) * screen->pitch / 4];
    int moves = 0, redrawn = 0;
    program.painter.TakeFrameHash();
    for (uint64_t frame = 0, last = 0; frame < 600; ++frame) {
        farPixel = 0x123456;  // until it is drawn again
        program.RunFrame(1 / 60.0f);
        redrawn += farPixel != 0x123456;
        const uint64_t hash = program.painter.TakeFrameHash();
        moves += hash != std::exchange(last, hash);
    }
    EXPECT_GT(moves, 60);
    EXPECT_LT(redrawn, 6);
}

TEST_F(Shop, OpensAtTheTabOfTheMissingCurrency) {
    Profile<Money>().SetCrystals(0);
    Profile<Progress>().GetMap(3)->stars = 1;  // opens the shop
    ScreenStack::Instance().OpenMain("WorldMap");
    PlayerDialogs::Get().OpenShop(int(ShopTab::ITEMS));
    EXPECT_EQ(Play("wait ItemPage 5\nrun 0.5\ntap ItemPageGoods/Item_0/Buy\nwait RequirePopupScene\nrun 0.5\n"
                   "tap RequirePopupScene/Ok\nwait CrystalPage 3\nrun 0.5"),
              "");
    const std::string openVip = "tap ShopScene/Vip\nwait VipScene\nrun 0.5\n";
    EXPECT_EQ(Play(openVip + "tap VipScene/Shop\nwait CrystalPage 3\nrun 0.5\n" + openVip), "");
    PlayerDialogs::Get().OpenShop(int(ShopTab::GEMS));
    EXPECT_EQ(Play("wait GemPage 3"), "") << "also from a screen above it";
    EXPECT_EQ(Play("run 0.5\ntap ShopScene/Tab_1\nwait CrystalPage 3\nrun 0.5\nback\ngone ShopScene 5\n"), "");
    PlayerDialogs::Get().OpenShop(-1);
    EXPECT_EQ(Play("wait CrystalPage 3\nrun 0.5"), "") << "the last open tab";
    PlayerDialogs::Get().OpenShop(-1);
    EXPECT_EQ(Play("wait GemPage 3"), "") << "the shop was open already";
}

// A hero may join while the question is open, and the other goods then move up.
TEST_F(Shop, SellsTheItemInTheQuestionForCoins) {
    Profile<Money>().AddAncientCoins(1000);
    ScreenStack::Instance().OpenMain(ShopSceneParams{int(ShopTab::ANCIENT_COINS)});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap Item_10/Buy\nwait RequireBuyItemScene\nrun 0.5\n"), "");
    Rewards::Give(BaseItem(9, 1, int(ItemType::Hero)), true, "test");
    EXPECT_EQ(Play("run 0.3\ntap RequireBuyItemScene/Ok\nwait RewardGiftPopupScene\n"), "");
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(10));
    EXPECT_FALSE(Profile<Progress>().IsHeroUnlocked(11));
}

TEST_F(Shop, SellsTheFirstLandMineAtAHigherPrice) {
    Profile<Money>().SetCrystals(50);
    Buy(ShopTab::ITEMS, 4);
    EXPECT_EQ(Profile<Money>().Crystals(), 10);
    EXPECT_TRUE(Profile<Progress>().isLandMineUnlocked);
    Buy(ShopTab::ITEMS, 4);
    EXPECT_EQ(Profile<Money>().Crystals(), 5);
}

TEST_F(Shop, ShowsTheVipBonusOnCrystals) {
    Profile<Money>().SetVipPoints(100);
    ScreenStack::Instance().OpenMain(ShopSceneParams{int(ShopTab::CRYSTALS)});
    std::string script = "wait ShopScene\nrun 0.5\n";
    for (const char* pack : {"0", "1", "2", "3", "4", "5"})  // five percent, and fifty the first time
        script += std::string("expect CrystalPageGoods/Item_") + pack + "/Percent Extra 55%\n";
    EXPECT_EQ(Play(script), "");
}

// The goods must come exactly once, whatever happens between the payment and the store's answer.
TEST_F(Shop, DeliversPaidGoodsOnce) {
    const float before = Profile<Money>().Crystals();
    Buy(ShopTab::CRYSTALS, 0);
    EXPECT_EQ(Profile<Money>().Crystals(), before) << "not yet paid";
    GetStore().orderAnswered.RaiseGuarded(GetStore().orders[0], false);
    GetStore().orderAnswered.RaiseGuarded("77", true);
    EXPECT_EQ(answers, "no ");
    EXPECT_TRUE(Profile<PurchaseData>().pending.empty());

    Buy(ShopTab::CRYSTALS, 0);
    const std::string order = GetStore().orders[1];
    GetStore().paidOrders.insert(order);  // the game ends before the store's answer arrives
    Restart();
    EXPECT_EQ(Profile<Money>().Crystals(), before);
    GetStore().ReportPaidOrders();
    const float after = Profile<Money>().Crystals();
    EXPECT_GE(after, before + 100);
    EXPECT_TRUE(GetStore().paidOrders.empty());
    GetStore().ConfirmPayment(order);
    Restart();
    GetStore().ConfirmPayment(order);
    EXPECT_EQ(Profile<Money>().Crystals(), after) << "after two more answers";
    EXPECT_TRUE(Profile<Payments>().Has("crystal_0"));
}

// The store reports paid orders to all of a player's devices. This one has its own order when the game is restored.
TEST_F(Shop, DeliversPaidGoodsToAnotherDevice) {
    Buy(ShopTab::CRYSTALS, 0);
    const std::string copy = PlayerProfile::Instance().MakeCloudCopy();
    const LocalStorage other;
    PlayerProfile::Unload();
    Buy(ShopTab::CRYSTALS, 1);
    GetStore().paidOrders.insert(GetStore().orders[0]);
    GetStore().ReportPaidOrders();
    EXPECT_EQ(Profile<Payments>().Count(), 0) << "the order belongs to a game that is not here yet";
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
    GetStore().paidOrders.insert(GetStore().orders[1]);
    GetStore().ReportPaidOrders();
    EXPECT_TRUE(Profile<Payments>().Has("crystal_0") && Profile<Payments>().Has("crystal_1"));
    EXPECT_TRUE(GetStore().paidOrders.empty());
    EXPECT_TRUE(Profile<PurchaseData>().pending.empty());
}

TEST_F(Shop, OrdersAPackAgainOnlyAfterTheStoreHasAnswered) {
    Buy(ShopTab::CRYSTALS, 0);
    Buy(ShopTab::CRYSTALS, 0);
    EXPECT_EQ(GetStore().orders.size(), 1u);
    Purchases::Buy(RowsIn<ShopItemData>("ShopDataLoader/crystalSaleShop")[0], [](bool, const Gifts&) {});
    EXPECT_EQ(GetStore().orders.size(), 2u) << "another pack of the same number";
    GetStore().ConfirmPayment(GetStore().orders[0]);
    Buy(ShopTab::CRYSTALS, 0);
    EXPECT_EQ(answers, "no yes ");
    Restart();
    Buy(ShopTab::CRYSTALS, 0);
    EXPECT_EQ(GetStore().orders.size(), 4u) << "a store that never answers must not block purchases for ever";
}

TEST_F(Shop, SellsNoHeroWithAPendingPayment) {
    for (MapItem& map : Profile<Progress>().maps) map.stars = 3;
    const auto heroes = RowsIn<ShopItemData>("HeroDataLoader/heroUnlock");
    const auto bag = FindRow(ShopTab::PACKS, 8);
    const auto rory = std::ranges::find(heroes, bag->GetGifts().at(0)->id, [](const auto& hero) { return hero->id; });
    ASSERT_TRUE((*rory)->IsSoldForMoney());
    Buy(ShopTab::PACKS, 8);
    Purchases::Buy(*rory, [this](bool isBought, const Gifts&) { answers += isBought ? "yes " : "no "; });
    HeroItem& hero = *Profile<Progress>().GetHeroItem((*rory)->id);
    Profile<Money>().SetGems(100'000);
    EXPECT_FALSE(HeroShop::UnlockHero(hero)) << "nor for gems";
    EXPECT_EQ(Profile<Money>().Gems(), 100'000);
    GetStore().orderAnswered.RaiseGuarded(GetStore().orders[0], false);
    EXPECT_EQ(answers, "no no ");
    Purchases::Buy(*rory, [](bool, const Gifts&) {});
    EXPECT_EQ(GetStore().orders.size(), 2u);
    GetStore().orderAnswered.RaiseGuarded(GetStore().orders[1], false);
    EXPECT_TRUE(HeroShop::UnlockHero(hero)) << "the payment was refused";
}

// During a battle a popup would be in the player's way.
TEST_F(Shop, ShowsLateDeliveriesOnTheWorldMap) {
    Node::Make("Root").Add<RootScene>();  // announces a new VIP level
    Profile<Progress>().GetMap(0)->stars = 3;
    const std::string window = "wait RewardGiftPopupScene 5\nrun 0.5\nback\n";
    const auto order = [this](int pack) {
        Node& card = Node::Make("Card");
        Purchases::Buy(FindRow(ShopTab::CRYSTALS, pack), Purchases::IfBought(&card, [](const Gifts&) { FAIL(); }));
        card.Destroy();
        EXPECT_EQ(Play("run 0.1\n"), "");
        return GetStore().orders.back();
    };
    const auto isUnseen = [] { return !Profile<PurchaseData>().unseenGoods.items.empty(); };
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait WorldMap 10\nrun 1\n"), "");
    GetStore().ConfirmPayment(order(0));
    ASSERT_EQ(Play(window + "gone RewardGiftPopupScene 5\n"), "");

    const std::string first = order(0), second = order(1);
    ScreenStack::Instance().OpenMain(BattleSetup());
    ASSERT_EQ(Play("wait GamePlay 10\nrun 1\n"), "");
    GetStore().ConfirmPayment(first);
    Profile<Money>().SetVipPoints(1000);
    ASSERT_EQ(Play("run 1\ngone RewardGiftPopupScene\ngone NotifyRequirePopupScene\n"), "");
    Restart();
    GetStore().ConfirmPayment(second);
    EXPECT_TRUE(isUnseen());
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play(window), "");
    EXPECT_FALSE(isUnseen());

    using enum ItemType;
    for (const ItemType sold : {POOL_PARTY_BP, BP_SEASON_2_PREMIUM, VUDEZED_BATTLE_PASS, GREAT_WAR_BATTLE_PASS, Invest,
                                MINI_MONTHLY_CARD, SUPER_MONTHLY_CARD, RemoveAd})
        EXPECT_NE(PictureNames::GetIcon(sold), PictureNames::GetIcon(None)) << NameOf(sold);
}

TEST_F(Shop, OrdersAndFinishesNothingThatCannotBeSaved) {
    std::string folder = (std::filesystem::temp_directory_path() / "valdric-XXXXXX").string();
    const LocalStorage onDisk(mkdtemp(folder.data()));
    std::signal(SIGXFSZ, SIG_IGN);
    const auto onFullDisk = [](const auto& act) {
        rlimit usual;
        getrlimit(RLIMIT_FSIZE, &usual);
        const rlimit full{1, usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
        act();
        setrlimit(RLIMIT_FSIZE, &usual);
    };
    onFullDisk([this] { Buy(ShopTab::CRYSTALS, 0); });
    EXPECT_TRUE(GetStore().orders.empty());
    EXPECT_EQ(answers, "no ");
    Buy(ShopTab::CRYSTALS, 0);
    ASSERT_EQ(GetStore().orders.size(), 1u) << "there is room again";
    onFullDisk([this] {
        GetStore().ConfirmPayment(GetStore().orders[0]);
        GetStore().ReportPaidOrders();
        EXPECT_EQ(Play("run 1\n"), "");
    });
    EXPECT_FALSE(GetStore().paidOrders.empty()) << "the goods would be lost if the game ended now";
    EXPECT_EQ(Play("run 0.5\n"), "");
    EXPECT_TRUE(GetStore().paidOrders.empty()) << "there is room again, although nothing else was saved";
    {
        const LocalStorage::Transaction transaction;
        Buy(ShopTab::CRYSTALS, 1);
        ASSERT_EQ(GetStore().orders.size(), 2u) << answers;
        GetStore().ConfirmPayment(GetStore().orders[1]);
        EXPECT_FALSE(GetStore().paidOrders.empty()) << "nothing is stored before the end of the transaction";
    }
    EXPECT_EQ(Play("run 0.5\n"), "");
    EXPECT_TRUE(GetStore().paidOrders.empty());
    std::filesystem::remove_all(folder);
}

TEST_F(Shop, GivesTheFreePackOfTheDayOnce) {
    Buy(ShopTab::DAILY, 0);
    Buy(ShopTab::DAILY, 0);
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(Shop, GivesTheWeeksGiftsOnceEvenWithoutTheServersTime) {
    int videos = 0;
    const auto takeAll = [&] {
        Buy(ShopTab::WEEKLY, 0);
        AdsData& coins = Profile<AdsData>();
        if (coins.CanWatchAncientCoinAd()) ++videos, coins.SetAncientCoinWatched();
    };
    const auto comeBack = [](int64_t seconds) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(seconds), true);
        HubHooks::RefreshAll();
    };
    HubHooks::RefreshAll();  // a visit in the week before
    const int64_t monday = GameClock::Instance().EndOfGameWeek();
    GameClock::deviceOffset += GameClock::FromSeconds(monday) - GameClock::DeviceNow();
    GameClock::Reset();
    takeAll();
    comeBack(monday + 60);
    comeBack(monday + GameClock::DAY_SECONDS);
    takeAll();
    comeBack(monday + 7 * GameClock::DAY_SECONDS);
    takeAll();
    GameClock::Reset(), GameClock::deviceOffset = {};
    EXPECT_EQ(answers, "yes no yes ");
    EXPECT_EQ(videos, 2);
}

TEST_F(Shop, LatePaymentsDoNotUseUpThisWeeksLimit) {
    for (MapItem& map : Profile<Progress>().maps) map.stars = 3;
    HubHooks::RefreshAll();
    const auto pack = FindRow(ShopTab::WEEKLY, 1);
    Buy(ShopTab::WEEKLY, 1);
    GameClock::Reset();
    GameClock::Instance().SetServerTime(GameClock::FromSeconds(GameClock::Instance().EndOfGameWeek() + 60), true);
    HubHooks::RefreshAll();
    GetStore().ConfirmPayment(GetStore().orders[0]);
    for (int i = 0; i < pack->totalLimit; ++i) {
        ASSERT_TRUE(Purchases::CanBuy(*pack)) << i;
        Buy(ShopTab::WEEKLY, 1);
        GetStore().ConfirmPayment(GetStore().orders.back());
    }
    EXPECT_FALSE(Purchases::CanBuy(*pack));
}

TEST_F(Shop, ShowsNothingForMoneyWithoutAStore) {
    PaymentService::current.reset();
    for (const ShopTab tab : {ShopTab::CRYSTALS, ShopTab::DAILY, ShopTab::WEEKLY, ShopTab::PACKS})
        for (const auto& row : GoodsOn(tab)) EXPECT_FALSE(row->IsSoldForMoney()) << row->productID;
    Buy(ShopTab::DAILY, 0);
    EXPECT_EQ(answers, "yes ");
}
