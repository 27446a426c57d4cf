#include "wares.h"

#include "../random_walk.h"
#include "base/chance.h"
#include "battle/battle_setup.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/first_week/first_week_packs.h"
#include "features/events/swan_days/swan_days_data.h"
#include "features/monthly_cards/monthly_cards.h"
#include "features/quests/kept_gifts.h"
#include "patient_store.h"
#include "player/ads_data.h"
#include "player/dialogue.h"
#include "player/mine_data.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchase_table.h"
#include "player/shop/purchases.h"
#include "screens/rewards/reward_words.h"
#include "screens/screen_stack.h"

#include <cmath>
#include <random>
#include <regex>
#include <set>

// Purse, goods, counters, and all of it again after a restart: whatever any table sells, once for each way of selling.
TEST_F(Wares, EachKindBringsWhatItSaysForItsPrice) {
    std::set<const PurchaseTable::Kind*> bought;
    const auto buy = [&](const Row& row) {
        const BaseItem price = row->CanBuyIAP() ? BaseItem() : Purchases::PriceOf(*row);
        if (price.quantity > 0) Rewards::AddData(price, true, "test");
        const int purchases = Profile<Payments>().Count();
        Holdings expected = All();
        Gifts got;
        bool isAnswered = false;
        Purchases::Buy(row, [&](bool isBought, const Gifts& gifts) {
            isAnswered = true;
            if (isBought) got = gifts, bought.insert(PurchaseTable::Find(*row));
        });
        if (!isAnswered)  // there is something to choose first
            Play("wait SelectedRuneScene\nrun 0.5\ntap Thing_0\nrun 0.1\ntap SelectedRuneScene/Take\nrun 1\n");
        if (!bought.contains(PurchaseTable::Find(*row))) return;
        for (const auto& gift : got) Add(expected, *gift);
        Add(expected, price, -1);
        EXPECT_EQ(All(), expected);
        Restart();
        EXPECT_EQ(All(), expected) << "after a restart";
        EXPECT_EQ(Profile<Payments>().Count(), purchases + row->CanBuyIAP());
        EXPECT_EQ(Profile<Payments>().Has(row->productID), row->CanBuyIAP());
        EXPECT_TRUE(Profile<PurchaseData>().pending.empty());
    };
    for (const AnyTable* table : AnyTable::All()) {
        for (const Row& row : WaresIn(*table)) {
            if (const auto* kind = PurchaseTable::Find(*row); !kind || bought.contains(kind)) continue;
            SCOPED_TRACE(table->file + " " + std::to_string(row->id));
            BeginWhileAllIsOpen();
            if (Purchases::CanBuy(*row)) buy(row);
        }
    }
    for (const auto& row :
         {Row(FirstWeekPacks::All().at(0)), Row(FirstWeekPacks::Bag()), Row(OneTimeOffers::PacksOf(5).at(1))}) {
        BeginWhileAllIsOpen();
        buy(row);
    }
    for (const auto& [type, kind] : PurchaseTable::All())
        EXPECT_TRUE(bought.contains(&kind)) << "nobody can buy " << NameOf(type) << " from " << kind.source;
}

// Takes the first of everything that he may choose.
struct FirstOfAll : Dialogue {
    void Choose(const ItemChoice& data) override { data.onChosen(Gifts(size_t(data.count), data.items.at(0))); }
};

// What somebody may expect who has read a card: so many, of this kind, of this rank.
static void ExpectKept(const BaseItem& promise, const Gifts& given) {
    const std::string card = RewardWords::Title(promise) + "\n" + RewardWords::About(promise);
    SCOPED_TRACE(card);
    int count = 0;
    for (const auto& thing : given) {
        count += thing->quantity;
        const int rank = StarOf(*thing) + 1;
        bool isNamed = rank < 1 && card.find(Phrases::GetItemName(*thing)) != card.npos;
        static const std::regex kRanks("rank (\\d)(?: to (\\d))?");
        for (std::sregex_iterator said(card.begin(), card.end(), kRanks), end; said != end; ++said) {
            const int least = std::stoi((*said)[1]), most = (*said)[2].matched ? std::stoi((*said)[2]) : least;
            isNamed |= least <= rank && rank <= most;
        }
        EXPECT_TRUE(isNamed) << "but it is " << Phrases::GetItemName(*thing) << ", rank " << rank;
    }
    const bool isChest = ChancesOf(promise) != nullptr;  // it says how much may be in it
    EXPECT_TRUE(isChest ? count > 0 : count == CountThings(promise)) << count << " came";
}

TEST_F(Wares, OnlyWhatCanComeHasAChanceOnTheCard) {
    const BaseItem surprises(int(SpecialItemType::PowerUpRandom), 300, int(ItemType::SpecialItem));
    const std::string card = RewardWords::About(surprises);
    const Gifts drawn = Draw({surprises.Clone()});
    for (const BaseItem& item : Profile<Progress>().items) {
        const bool hasCome = std::ranges::any_of(drawn, [&](const auto& one) { return one->id == item.id; });
        EXPECT_EQ(card.find(Phrases::GetItemName({item.id, 1, int(ItemType::Power)})) != card.npos, hasCome) << card;
    }
}

// For each row of each table that sells or gives something.
TEST_F(Wares, WhatACardSaysIsWhatArrives) {
    BeginWhileAllIsOpen();
    FirstOfAll player;
    Dialogue* const screens = std::exchange(Dialogue::current, &player);
    int rows = 0;
    const auto check = [&rows](const Gifts& shown, const Gifts& shownAgain) {
        ++rows;
        ASSERT_EQ(shown.size(), shownAgain.size());
        for (size_t i = 0; i < shown.size(); ++i) {
            EXPECT_EQ(shown[i]->GetKeyCheckSame(), shownAgain[i]->GetKeyCheckSame()) << "a card must not draw";
            EXPECT_NE(RewardWords::About(*shown[i]), "")
                << "a touch explains nothing: " << RewardWords::Title(*shown[i]) << ", "
                << NameOf(shown[i]->ItemType());
            // His choice among all sorts of gifts needs no words: he sees them.
            if (shown[i]->ItemType() == ItemType::SpecialItem &&
                SpecialItem::Get(SpecialItemType(shown[i]->id)).isChosen && StarOf(*shown[i]) < 0)
                continue;
            Rewards::DrawOrPick({shown[i]}, [&](bool, const Gifts& given) { ExpectKept(*shown[i], given); });
        }
    };
    for (const AnyTable* table : AnyTable::All()) {
        SCOPED_TRACE(table->file);
        for (const Row& row : WaresIn(*table))
            if (PurchaseTable::Find(*row)) check(Purchases::GiftsOf(*row), Purchases::GiftsOf(*row));
        for (const auto& row : table->AnyRows()) {
            if (const auto* list = dynamic_cast<const GiftItemLocalData*>(row.get()))
                check(list->GetGifts(), list->GetGifts());
            else if (const auto* gift = dynamic_cast<const GiftItemData*>(row.get()))
                check(gift->GetGifts(), gift->GetGifts());
            else if (const auto* swap = dynamic_cast<const ShopExchangeItemData*>(row.get()))
                check(swap->GetGiftsExchange(), swap->GetGiftsExchange());
            else if (const auto* quest = dynamic_cast<const QuestItemData*>(row.get()))
                for (const Gifts& reward : quest->GetRawRewards()) check(reward, reward);
        }
    }
    Dialogue::current = screens;
    EXPECT_GT(rows, 500);
}

// A month with all that is sold for money: ordered on one evening, and paid at one moment of it or never. At the end
// all events are over, and what they kept for him counts.
class PaidLate : public Wares {
protected:
    enum Moment { AT_ONCE, SCREEN_LEFT, IN_BATTLE, RESTARTED, NEXT_DAY, EVENTS_OVER, NEVER };
    PaidLate() : m_screens(std::exchange(Dialogue::current, &m_player)) {}
    ~PaidLate() override { Dialogue::current = m_screens, GameClock::Reset(); }

    Holdings Live(Moment paid) {
        SCOPED_TRACE("paid at moment " + std::to_string(paid));
        const auto pass = [now = GameClock::Instance().Now()](int days) {
            GameClock::Reset();
            GameClock::Instance().Setup(now + std::chrono::days(days), true);
            HubHooks::RefreshDay();
            Purchases::Paid.Raise(ShopItemData());  // so that no quest for a purchase waits for the others
        };
        Store::current = std::make_unique<PatientStore>();
        BeginWhileAllIsOpen();
        pass(0);
        // He has come some way: what opens the second row of gifts brings those behind him, too.
        for (const ItemType step : {ItemType::POOL_PARTY_LEVEL, ItemType::BP_SEASON_2_LEVEL})
            Rewards::AddData(BaseItem(0, 15, int(step)), true, "test");
        Rewards::AddData(BaseItem(0, 200, int(ItemType::RoyalBadge)), true, "test");
        for (const int hero : {1, 2, 4, SwanDaysData::HERO}) Profile<Progress>().GetHeroItem(hero)->SetUnlock(true);
        Profile<Progress>().GetHeroItem(SwanDaysData::HERO)->SetLevel(10);
        Profile<FirstWeekData>().Bag().Put({BaseItem(0, 50, int(ItemType::Gem)).Clone()});
        Profile<Progress>().SaveSoon(), Profile<FirstWeekData>().SaveSoon();
        Node& buyer = Node::Make("Buyer");
        Order(buyer);
        Pay(paid == AT_ONCE);
        buyer.Destroy();
        program.Frame(0.1f);
        for (const Moment moment : {SCREEN_LEFT, IN_BATTLE}) {
            ScreenStack::Instance().OpenMain(moment == IN_BATTLE ? Opening(BattleSetup()) : Opening("WorldMap"));
            EXPECT_EQ(Play("run 2\n"), "");
            Pay(paid == moment);
        }
        Restart();
        Pay(paid == RESTARTED);
        pass(1);
        Pay(paid == NEXT_DAY);
        EventList::Read("[]");
        pass(40);
        Pay(paid == EVENTS_OVER);
        Restart();
        Holdings all = All();
        all[{ItemType::AllSkinNotUnlock, 0}] = float(Profile<Accessory>().GetListSkinNotUnlock().size());
        all[{ItemType::MINI_MONTHLY_CARD, 0}] = float(Profile<MonthlyCards>().DaysLeft(MonthlyCard::MINI));
        all[{ItemType::SUPER_MONTHLY_CARD, 0}] = float(Profile<MonthlyCards>().DaysLeft(MonthlyCard::SUPER));
        all[{ItemType::CrystalMineLevel, 0}] = float(Profile<MineData>().Level());
        all[{ItemType::RemoveAd, 0}] = float(Profile<AdsData>().IsHasRemoveAd());
        // What the events have kept for him, as it lies there: chance has not been asked yet.
        const json kept = json::parse(SavedFields::Text(Profile<KeptGifts>()));
        for (const json& gift : kept.at("0")) all[{gift.at("t"), gift.at("i")}] += gift.at("q").get<float>();
        all[{ItemType::Rune, 0}] += float(kept.at("1").size());
        return all;
    }
    int ordered = 0, told = 0;

private:
    void Order(Node& buyer) {
        const std::vector<Row> rows = AllWares();
        Chance::Seed(1);
        for (const Row& row : rows)
            if (row->CanBuyIAP()) Purchases::Buy(row, Purchases::IfBought(&buyer, [this](const Gifts&) { ++told; }));
        ordered = int(Profile<PurchaseData>().pending.size());
    }
    static void Pay(bool isNow) {
        if (!isNow) return;
        for (const auto& [order, purchase] : Profile<PurchaseData>().pending)
            static_cast<PatientStore&>(*Store::current).paid.insert(order);
        Store::current->TellPaid();
        Store::current->TellPaid();
    }
    FirstOfAll m_player;
    Dialogue* m_screens;
};

TEST_F(PaidLate, EverythingArrivesWhole) {
    const Holdings whole = Live(AT_ONCE);
    EXPECT_GT(ordered, 100);
    EXPECT_EQ(told, ordered);
    for (const Moment moment : {SCREEN_LEFT, IN_BATTLE, RESTARTED, NEXT_DAY, EVENTS_OVER}) {
        Holdings late = Live(moment);
        for (const auto& [thing, count] : whole)
            EXPECT_EQ(late[thing], count) << NameOf(thing.first) << " " << thing.second << ", moment " << moment;
        EXPECT_EQ(late.size(), whole.size());
    }
    EXPECT_NE(Live(NEVER), whole);
}

// Answers some frames later, if the game still runs then.
struct SlowStore : PatientStore {
    int payments = 0;
    void Answer(bool isPaid) {
        if (orders.empty()) return;
        const std::string order = orders.back();
        orders.pop_back();
        if (isPaid) paid.insert(order), ++payments;
        if (payments % 3 != 0) answered.RaiseGuarded(order, isPaid);  // else the game ends before it hears of it
    }
};

// Killed anywhere while he buys: what is gone from the purse has become goods, and what was paid for arrives once.
TEST_F(Wares, PriceAndGoodsFitThoughTheGameIsKilledAtRandom) {
    WalkAtRandom(1, [this](unsigned seed) {
        std::mt19937 random(seed);
        Store::current = std::make_unique<SlowStore>();
        auto& store = static_cast<SlowStore&>(*Store::current);
        const Row gems = RowsIn<ShopItemData>("ShopDataLoader/gemShop").at(1),
                  crystals = RowsIn<ShopItemData>("FlashSaleCampaignDataLoader/winningOfferBundle").at(0);
        const auto in = [](const Row& row, ItemType type) {
            int sum = 0;
            for (const auto& gift : row->GetGifts()) sum += gift->ItemType() == type ? gift->quantity : 0;
            return float(sum);
        };
        Profile<Money>().SetCrystal(1000), Profile<Money>().SaveSoon();
        Restart();
        const float gemsBefore = Profile<Money>().Gem();
        for (int round = 0; round < (WalksFar() ? 1000 : 100); ++round) {
            for (int step = int(random() % 12); step > 0; --step) {
                if (random() % 2) Purchases::Buy(gems, [](bool, const Gifts&) {});
                if (random() % 4 == 0) Purchases::Buy(crystals, [](bool, const Gifts&) {});
                if (random() % 3 == 0) store.Answer(random() % 4 != 0);
                program.Frame(0.1f);
            }
            saver->ClearStack();  // killed
            store.orders.clear();
            PlayerProfile::Forget();
            PlayerProfile::Instance().LoadData();
            store.TellPaid();
            const Money& money = Profile<Money>();
            const float bought = (money.Gem() - gemsBefore - float(store.payments) * in(crystals, ItemType::Gem)) /
                                 in(gems, ItemType::Gem);
            ASSERT_EQ(bought, std::floor(bought));
            ASSERT_EQ(money.Crystal(), 1000 + float(store.payments) * in(crystals, ItemType::Crystal) -
                                           bought * float(gems->itemBuyQuantity));
            ASSERT_TRUE(store.paid.empty());
        }
        EXPECT_GT(store.payments, 10);
    });
}
