#include "goods.h"

#include "../random_seeds.h"
#include "base/random.h"
#include "battle/battle_setup.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/first_week/first_week_packs.h"
#include "features/events/swan_days/swan_days_data.h"
#include "features/monthly_cards/monthly_cards.h"
#include "features/quests/unclaimed_gifts.h"
#include "manual_store.h"
#include "player/ads_data.h"
#include "player/mine_data.h"
#include "player/player_dialogs.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"
#include "screens/rewards/reward_texts.h"
#include "screens/screen_stack.h"

#include <cmath>
#include <random>
#include <regex>
#include <set>

// Buys one item for each set of purchase rules. Checks price, goods and counters, and all of it again after a restart.
TEST_F(ShopPurchases, EachPurchaseRuleGivesItsGoodsForItsPrice) {
    std::set<const PurchaseHandler::Rules*> bought;
    const auto buy = [&](const Row& row) {
        const BaseItem price = row->IsSoldForMoney() ? BaseItem() : Purchases::PriceOf(*row);
        if (price.quantity > 0) Rewards::Give(price, true, "test");
        const int purchases = Profile<Payments>().Count();
        Balances expected = CurrentBalances();
        Gifts got;
        bool isAnswered = false;
        Purchases::Buy(row, [&](bool isBought, const Gifts& gifts) {
            isAnswered = true;
            if (isBought) got = gifts, bought.insert(PurchaseHandler::FindRules(*row));
        });
        if (!isAnswered)  // the player has to choose first
            Play("wait SelectedRuneScene\nrun 0.5\ntap Thing_0\nrun 0.1\ntap SelectedRuneScene/Take\nrun 1\n");
        if (!bought.contains(PurchaseHandler::FindRules(*row))) return;
        for (const auto& gift : got) AddItem(expected, *gift);
        AddItem(expected, price, -1);
        EXPECT_EQ(CurrentBalances(), expected);
        Restart();
        EXPECT_EQ(CurrentBalances(), expected) << "after a restart";
        EXPECT_EQ(Profile<Payments>().Count(), purchases + row->IsSoldForMoney());
        EXPECT_EQ(Profile<Payments>().Has(row->productID), row->IsSoldForMoney());
        EXPECT_TRUE(Profile<PurchaseData>().pending.empty());
    };
    // Hearts' Day can sell its offers for money, too, but none of the game's own has a product id.
    const char* const heartShop = "EventDataLoader/_valentinesShop";
    const auto heartPack = std::make_shared<SaleBundleItemData>(*RowsIn<SaleBundleItemData>(heartShop).at(0));
    heartPack->productID = "hearts";
    const TableOverride<SaleBundleItemData> heartPacks(heartShop, {heartPack});
    for (const AnyTable* table : AnyTable::All()) {
        for (const Row& row : GoodsIn(*table)) {
            if (const auto* kind = PurchaseHandler::FindRules(*row); !kind || bought.contains(kind)) continue;
            SCOPED_TRACE(table->file + " " + std::to_string(row->id));
            StartWithAllOffers();
            if (Purchases::CanBuy(*row)) buy(row);
        }
    }
    for (const auto& row :
         {Row(FirstWeekPacks::All().at(0)), Row(FirstWeekPacks::Bag()), Row(OneTimeOffers::PacksOf(5).at(1))}) {
        StartWithAllOffers();
        buy(row);
    }
    for (const auto& [type, kind] : PurchaseHandler::All())
        EXPECT_TRUE(bought.contains(&kind)) << "nothing sells " << NameOf(type) << " from " << kind.source;
}

// A player who always takes the first item.
struct FirstItemChooser : PlayerDialogs {
    void ChooseItems(const ItemChoice& data) override { data.onChosen(Gifts(size_t(data.count), data.items.at(0))); }
};

// Checks that the gifts are as many, and of the kind and rank, as the card says.
static void ExpectPromiseKept(const BaseItem& promise, const Gifts& given) {
    const std::string card = RewardTexts::Title(promise) + "\n" + RewardTexts::About(promise);
    SCOPED_TRACE(card);
    int count = 0;
    for (const auto& thing : given) {
        count += thing->quantity;
        const int rank = RuneStarOf(*thing) + 1;
        bool isNamed = rank < 1 && card.find(Phrases::GetItemName(*thing)) != card.npos;
        static const std::regex kRanks("rank (\\d)(?: to (\\d))?");
        for (std::sregex_iterator match(card.begin(), card.end(), kRanks), end; match != end; ++match) {
            const int least = std::stoi((*match)[1]), most = (*match)[2].matched ? std::stoi((*match)[2]) : least;
            isNamed |= least <= rank && rank <= most;
        }
        EXPECT_TRUE(isNamed) << "but it is " << Phrases::GetItemName(*thing) << ", rank " << rank;
    }
    const bool isChest = FindChances(promise) != nullptr;  // its card says how much may be in it
    EXPECT_TRUE(isChest ? count > 0 : count == CountItems(promise)) << count << " came";
}

TEST_F(ShopPurchases, CardsListOnlyItemsThatCanBeDrawn) {
    const BaseItem surprises(int(SpecialItemType::PowerUpRandom), 300, int(ItemType::SpecialItem));
    const std::string card = RewardTexts::About(surprises);
    const Gifts drawn = Draw({surprises.Clone()});
    for (const BaseItem& item : Profile<Progress>().powerItems) {
        const bool hasCome = std::ranges::any_of(drawn, [&](const auto& one) { return one->id == item.id; });
        EXPECT_EQ(card.find(Phrases::GetItemName({item.id, 1, int(ItemType::Power)})) != card.npos, hasCome) << card;
    }
}

// Checks each row of each table that sells or gives something.
TEST_F(ShopPurchases, GoodsMatchTheirCards) {
    StartWithAllOffers();
    FirstItemChooser player;
    PlayerDialogs* const screens = std::exchange(PlayerDialogs::current, &player);
    int rows = 0;
    const auto check = [&rows](const Gifts& shown, const Gifts& shownAgain) {
        ++rows;
        ASSERT_EQ(shown.size(), shownAgain.size());
        for (size_t i = 0; i < shown.size(); ++i) {
            EXPECT_EQ(shown[i]->SameItemKey(), shownAgain[i]->SameItemKey()) << "a card must not draw";
            EXPECT_NE(RewardTexts::About(*shown[i]), "")
                << "a touch explains nothing: " << RewardTexts::Title(*shown[i]) << ", "
                << NameOf(shown[i]->ItemType());
            // A choice among gifts of all kinds needs no text, since it shows them.
            if (shown[i]->ItemType() == ItemType::SpecialItem &&
                SpecialItem::Get(SpecialItemType(shown[i]->id)).isChosen && RuneStarOf(*shown[i]) < 0)
                continue;
            Rewards::DrawOrPick({shown[i]}, [&](bool, const Gifts& given) { ExpectPromiseKept(*shown[i], given); });
        }
    };
    for (const AnyTable* table : AnyTable::All()) {
        SCOPED_TRACE(table->file);
        for (const Row& row : GoodsIn(*table))
            if (PurchaseHandler::FindRules(*row)) check(Purchases::GiftsOf(*row), Purchases::GiftsOf(*row));
        for (const auto& row : table->AnyRows()) {
            if (const auto* list = dynamic_cast<const GiftListData*>(row.get()))
                check(list->GetGifts(), list->GetGifts());
            else if (const auto* gift = dynamic_cast<const RuneGiftListData*>(row.get()))
                check(gift->GetGifts(), gift->GetGifts());
            else if (const auto* swap = dynamic_cast<const ShopExchangeItemData*>(row.get()))
                check(swap->GetGifts(), swap->GetGifts());
            else if (const auto* quest = dynamic_cast<const QuestItemData*>(row.get()))
                for (const Gifts& reward : quest->stepRewards) check(reward, reward);
        }
    }
    PlayerDialogs::current = screens;
    EXPECT_GT(rows, 500);
}

// Orders everything that is sold for money on one evening, and pays at one moment of the following month, or never. At
// the end all events are over, and the gifts that they have kept for the player count, too.
class LatePayments : public ShopPurchases {
protected:
    enum PaymentTime { AT_ONCE, SCREEN_LEFT, IN_BATTLE, RESTARTED, NEXT_DAY, EVENTS_OVER, NEVER };
    LatePayments() : m_previousDialogue(std::exchange(PlayerDialogs::current, &m_chooser)) {}
    ~LatePayments() override { PlayerDialogs::current = m_previousDialogue, GameClock::Reset(); }

    Balances PlayMonth(PaymentTime paid) {
        SCOPED_TRACE("paid at moment " + std::to_string(paid));
        const auto pass = [now = GameClock::Instance().Now()](int days) {
            GameClock::Reset();
            GameClock::Instance().SetServerTime(now + std::chrono::days(days), true);
            HubHooks::RefreshAll();
            Purchases::Paid.Raise(ShopItemData());  // completes the quests for purchases in all variants of the test
        };
        PaymentService::current = std::make_unique<ManualStore>();
        StartWithAllOffers();
        pass(0);
        // The player has reached some levels, so that a pass also brings the gifts of the levels before.
        for (const ItemType step : {ItemType::POOL_PARTY_LEVEL, ItemType::BP_SEASON_2_LEVEL})
            Rewards::Give(BaseItem(0, 15, int(step)), true, "test");
        Rewards::Give(BaseItem(0, 200, int(ItemType::RoyalBadge)), true, "test");
        for (const int hero : {1, 2, 4, SwanDaysData::HERO}) Profile<Progress>().GetHeroItem(hero)->SetUnlocked(true);
        Profile<Progress>().GetHeroItem(SwanDaysData::HERO)->SetLevel(10);
        Profile<FirstWeekData>().Bag().Put({BaseItem(0, 50, int(ItemType::Gem)).Clone()});
        Profile<Progress>().SaveSoon(), Profile<FirstWeekData>().SaveSoon();
        Node& buyer = Node::Make("Buyer");
        OrderAll(buyer);
        PayAll(paid == AT_ONCE);
        buyer.Destroy();
        program.RunFrame(0.1f);
        for (const PaymentTime moment : {SCREEN_LEFT, IN_BATTLE}) {
            ScreenStack::Instance().OpenMain(moment == IN_BATTLE ? ScreenTarget(BattleSetup())
                                                                 : ScreenTarget("WorldMap"));
            EXPECT_EQ(Play("run 2\n"), "");
            PayAll(paid == moment);
        }
        Restart();
        PayAll(paid == RESTARTED);
        pass(1);
        PayAll(paid == NEXT_DAY);
        EventSchedule::ReplaceWith("[]");
        pass(40);
        PayAll(paid == EVENTS_OVER);
        Restart();
        Balances all = CurrentBalances();
        all[{ItemType::AllSkinNotUnlock, 0}] = float(Profile<HeroEquipment>().MissingSkins().size());
        all[{ItemType::MINI_MONTHLY_CARD, 0}] = float(Profile<MonthlyCards>().DaysLeft(MonthlyCard::MINI));
        all[{ItemType::SUPER_MONTHLY_CARD, 0}] = float(Profile<MonthlyCards>().DaysLeft(MonthlyCard::SUPER));
        all[{ItemType::CrystalMineLevel, 0}] = float(Profile<MineData>().Level());
        all[{ItemType::RemoveAd, 0}] = float(Profile<AdsData>().HasRemovedAds());
        // Gifts that the events have kept, before random ones are drawn.
        const json kept = json::parse(SavedFields::Text(Profile<UnclaimedGifts>()));
        for (const json& gift : kept.at("0")) all[{gift.at("t"), gift.at("i")}] += gift.at("q").get<float>();
        all[{ItemType::Rune, 0}] += float(kept.at("1").size());
        return all;
    }
    int orderCount = 0, callbackCount = 0;

private:
    void OrderAll(Node& buyer) {
        const std::vector<Row> rows = AllGoods();
        Random::Seed(1);
        for (const Row& row : rows)
            if (row->IsSoldForMoney())
                Purchases::Buy(row, Purchases::IfBought(&buyer, [this](const Gifts&) { ++callbackCount; }));
        orderCount = int(Profile<PurchaseData>().pending.size());
    }
    static void PayAll(bool isNow) {
        if (!isNow) return;
        for (const auto& [order, purchase] : Profile<PurchaseData>().pending)
            static_cast<ManualStore&>(*PaymentService::current).paidOrders.insert(order);
        PaymentService::current->ReportPaidOrders();
        PaymentService::current->ReportPaidOrders();
    }
    FirstItemChooser m_chooser;
    PlayerDialogs* m_previousDialogue;
};

TEST_F(LatePayments, EverythingArrivesComplete) {
    const Balances whole = PlayMonth(AT_ONCE);
    EXPECT_GT(orderCount, 100);
    EXPECT_EQ(callbackCount, orderCount);
    for (const PaymentTime moment : {SCREEN_LEFT, IN_BATTLE, RESTARTED, NEXT_DAY, EVENTS_OVER}) {
        Balances late = PlayMonth(moment);
        for (const auto& [thing, count] : whole)
            EXPECT_EQ(late[thing], count) << NameOf(thing.first) << " " << thing.second << ", moment " << moment;
        EXPECT_EQ(late.size(), whole.size());
    }
    EXPECT_NE(PlayMonth(NEVER), whole);
}

// A store whose answers come some frames later, and sometimes get lost.
struct UnreliableStore : ManualStore {
    int paymentCount = 0;
    void AnswerLastOrder(bool isPaid) {
        if (orders.empty()) return;
        const std::string order = orders.back();
        orders.pop_back();
        if (isPaid) paidOrders.insert(order), ++paymentCount;
        if (paymentCount % 3 != 0)
            orderAnswered.RaiseGuarded(order, isPaid);  // else the answer is lost, as if the game had ended
    }
};

// Kills the game at random moments while the player buys. Prices and goods must match, and payments bring goods once.
TEST_F(ShopPurchases, RandomKillsKeepPricesAndGoodsConsistent) {
    RunRandomSeeds(1, [this](unsigned seed) {
        std::mt19937 random(seed);
        PaymentService::current = std::make_unique<UnreliableStore>();
        auto& store = static_cast<UnreliableStore&>(*PaymentService::current);
        const Row gems = RowsIn<ShopItemData>("ShopDataLoader/gemShop").at(1),
                  crystals = RowsIn<ShopItemData>("FlashSaleCampaignDataLoader/winningOfferBundle").at(0);
        const auto in = [](const Row& row, ItemType type) {
            int sum = 0;
            for (const auto& gift : row->GetGifts()) sum += gift->ItemType() == type ? gift->quantity : 0;
            return float(sum);
        };
        Profile<Money>().SetCrystals(1000), Profile<Money>().SaveSoon();
        Restart();
        const float gemsBefore = Profile<Money>().Gems();
        for (int round = 0; round < (IsLongRun() ? 1000 : 100); ++round) {
            for (int step = int(random() % 12); step > 0; --step) {
                if (random() % 2) Purchases::Buy(gems, [](bool, const Gifts&) {});
                if (random() % 4 == 0) Purchases::Buy(crystals, [](bool, const Gifts&) {});
                if (random() % 3 == 0) store.AnswerLastOrder(random() % 4 != 0);
                program.RunFrame(0.1f);
            }
            saver->DiscardMarked();  // killed
            store.orders.clear();
            PlayerProfile::Unload();
            PlayerProfile::Instance().LoadData();
            store.ReportPaidOrders();
            const Money& money = Profile<Money>();
            const float bought = (money.Gems() - gemsBefore - float(store.paymentCount) * in(crystals, ItemType::Gem)) /
                                 in(gems, ItemType::Gem);
            ASSERT_EQ(bought, std::floor(bought));
            ASSERT_EQ(money.Crystals(), 1000 + float(store.paymentCount) * in(crystals, ItemType::Crystal) -
                                            bought * float(gems->currencyPrice));
            ASSERT_TRUE(store.paidOrders.empty());
        }
        EXPECT_GT(store.paymentCount, 10);
    });
}
