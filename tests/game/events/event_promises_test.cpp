#include "../item_counts.h"
#include "calendar_year.h"
#include "features/events/clubs/club_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/milestone_bar_ui.h"
#include "features/events/star_guardians/star_exchange_ui.h"
#include "features/events/tower_goods_ui.h"
#include "features/passes/track_ui.h"
#include "features/quests/quest_lists.h"
#include "features/quests/quest_row_ui.h"
#include "features/quests/quest_set.h"
#include "features/sales/sale_card_ui.h"
#include "features/shop/goods_card_ui.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/rewards/item_view_ui.h"
#include "screens/rewards/reward_item_ui.h"

using namespace std::chrono;

// Checks that each button of an event or of the shop brings exactly the rewards that are shown beside it.
class EventPromises : public CalendarYear {
protected:
    static ItemCounts ShownRewards(const Node& cell) {
        ItemCounts shown;
        std::vector<RewardItemUI*> rewards;
        cell.GetAll(rewards);
        for (RewardItemUI* one : rewards)
            if (one->GetNode().IsActive()) shown.Add(one->image->icon->sprite, std::stoi(one->lbQuantity->ShownText()));
        std::vector<ItemViewUI*> views;
        cell.GetAll(views);
        for (ItemViewUI* one : views) {
            const auto* item = std::get_if<std::shared_ptr<BaseItem>>(&one->GetData());
            if (one->GetNode().IsActive() && item && *item) shown = shown.Plus(ItemCounts::Of({*item}));
        }
        return shown;
    }
    static ItemCounts ShownPrice(const Node& button) {
        const Node *icon = button.Find("PriceIcon"), *price = button.Find("Price");
        if (!icon || !price || !price->IsActive()) return {};
        return {{icon->Get<Image>()->sprite, std::atoi(price->Get<Text>()->ShownText().c_str())}};
    }
    // All rewards of a track that can be collected now.
    static ItemCounts ReadyRewards(const Node& track) {
        ItemCounts shown;
        std::vector<TrackStepUI*> steps;
        track.GetAll(steps);
        for (const TrackStepUI* step : steps)
            for (const Ref<RewardItemUI>& gift : step->gifts)
                if (gift->GetNode().IsActive() && gift->GetNode().Find("Ready")->IsActive())
                    shown = shown.Plus(ShownRewards(gift->GetNode()));
        return shown;
    }
    // How a button should change the player's possessions, judged by the rewards and the price that are shown.
    static ItemCounts PromisedChange(const Node& button) {
        if (button.name == "ClaimAll") return ReadyRewards(button.GetInParents<TrackUI>()->GetNode());
        if (const auto* ladder = button.GetInParents<MilestoneBarUI>())
            return ShownRewards(
                *ladder->milestones->Children().at(size_t(std::stoi(button.name.substr(strlen("Claim_"))))));
        if (const auto* row = button.GetInParents<ExchangeRowUI>())
            return ShownRewards(*row->goods).Plus(ShownRewards(*row->price), -1);
        if (const auto* goods = button.GetInParents<TowerGoodsUI>())
            return ShownRewards(goods->GetNode())
                .Plus({{goods->token->sprite, std::stoi(goods->price->ShownText())}}, -1);
        ItemCounts shown;
        if (const auto* row = button.GetInParents<QuestRowUI>()) {  // one tap collects all finished quests of the list
            std::vector<QuestRowUI*> rows;
            row->GetNode().Parent()->GetAll(rows);
            for (const QuestRowUI* one : rows)
                if (one->claim->GetNode().IsActive()) shown = shown.Plus(ShownRewards(*one->gifts));
            return shown;
        }
        if (const auto* row = button.GetInParents<StarExchangeUI>()) shown = ShownRewards(*row->goods);
        const auto* card = button.GetInParents<GoodsCardUI>();
        const auto* sale = button.GetInParents<SaleCardUI>();
        if (card && card->amountGo && card->amountGo->IsActive())  // a single item
            shown.Add((card->amountIcon->GetNode().IsActive() ? card->amountIcon : card->image)->sprite,
                      std::stoi(card->quantity->ShownText()));
        else if (sale && sale->quantity) shown.Add(sale->image->sprite, std::stoi(sale->quantity->ShownText()));
        for (const Node* node = &button; node && shown.empty(); node = node->Parent()) shown = ShownRewards(*node);
        if (card && card->vipPoints && card->vipPoints->IsActive())
            shown[PictureNames::GetIcon(ItemType::VipPoint)] += std::stoi(card->vipPoints->ShownText());
        return shown.Plus(ShownPrice(button), -1);
    }

    // The Night Market's chests show only what they hold at least. The rest is drawn at random.
    static bool HasHiddenContent(const Node& button) {
        for (const Node* node = &button; node; node = node->Parent())
            if (node->name == "Chests") return true;
        return false;
    }

    // The check mark of a gift that was taken, on its button or beside it. Not for quests, whose rows change places.
    static const Node* FindTakenMark(const Node& button) {
        if (button.GetInParents<QuestRowUI>()) return nullptr;
        const Node* own = button.Find("Taken");
        return own ? own : button.Parent()->Find("Taken");
    }

    // Selects the first item wherever the player may choose.
    void TakeFirstChoices() {
        for (int i = 0; i < 20; ++i) {
            game.RunFrame(0.1f);
            const Screen* front = ScreenStack::Instance().Front();
            if (ScreenStack::Instance().IsBusy() || !front) continue;
            const std::string scene = front->GetNode().name;
            const auto things = FindButtons(scene, {"Thing_"});
            const bool isAskedFirst = scene == "RewardGiftPopupBattlePassScene";
            if (things.empty() && !isAskedFirst) return;
            if (!things.empty()) things[0]->Click();
            for (const Ref<Button>& take : FindButtons(scene, {isAskedFirst ? "Claim" : "Take"}))
                if (CanPress(take)) take->Click();
        }
    }
    void CheckButtons(const EventScreen& place, std::initializer_list<const char*> names) {
        if (!Open(place)) return;
        ForEachTab([&](size_t) {
            for (int round = 0; round < 3; ++round)
                for (const Ref<Button>& button : FindButtons(place.scene, names)) {
                    if (!CanPress(button) || dynamic_cast<Toggle*>(&*button) || HasHiddenContent(button->GetNode()))
                        continue;
                    const std::string name = button->GetNode().name;
                    const ItemCounts shown = PromisedChange(button->GetNode()), before = ItemCounts::Owned();
                    button->Click();
                    TakeFirstChoices();
                    const bool isOpen = ReturnToScene(place.scene);
                    const ItemCounts got = ItemCounts::Owned().Plus(before, -1);
                    rewardCount += !got.empty();
                    if (!got.empty()) {  // else a notice has said what is missing
                        EXPECT_EQ(got, shown) << place.scene << " " << name;
                    }
                    if (!isOpen) return false;
                    const bool isGift = std::ranges::all_of(got, [](const auto& item) { return item.second > 0; });
                    const Node* mark = button && !got.empty() && isGift ? FindTakenMark(button->GetNode()) : nullptr;
                    EXPECT_TRUE(!mark || mark->IsActive()) << place.scene << " " << name << " still seems to wait";
                }
            return true;
        });
    }

    // Completes everything that the running events ask, and grants every pass.
    static void CompleteAll() {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (set != &QuestLists::Get(QuestLists::LASTING))
                    quest->SetCount(quest->RequiredCount() * std::max(quest->Row().limit, 1));
        const auto rise = [](PassData& pass) {
            if (pass.IsOpen()) pass.GrantPass(), pass.AddLevels(pass.StepCount());
        };
        rise(Profile<PoolPartyData>()), rise(Profile<LanternPassData>());
        if (auto& orders = Profile<RoyalOrdersData>(); orders.IsOpen()) orders.GrantPass(), orders.AddRoyalBadges(1000);
        if (auto& swans = Profile<SwanDaysData>(); swans.IsOpen()) swans.GrantPass();
        if (auto& club = Profile<BreakfastClub>(); club.IsOpen()) club.Join();
        if (auto& club = Profile<SupperClub>(); club.IsOpen()) club.Join();
        Profile<Progress>().GetHeroItem(SwanDaysData::HERO)->level = 20;
        // Turns the wheel a day after its tickets have come, when the player has chosen the gift for many turns.
        while (Profile<NewYearData>().wheel.tickets > 0) Profile<NewYearData>().wheel.Spin();
        for (const ItemType token :
             {ItemType::HALLOWEEN_CANDY, ItemType::VUDEZED_STAR, ItemType::VALENTINES_HEART, ItemType::SnowFlakes,
              ItemType::AutumnFestivalMooncake, ItemType::VoveRozoraze, ItemType::NewYearWheelTicket})
            Rewards::Give(BaseItem(0, 100, int(token)), true, "test");
    }
    void ResetPlayer(int vip) {
        PlayerProfile::Instance().ClearData();
        for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->stars = 3;
        Profile<Money>().SetVipLevel(float(vip)), Profile<Money>().SetGems(5000);
        QuestSet::ReloadAll();
    }
    // Returns the event's run in 2027.
    const Event& FindEvent(const std::string& name) const {
        return *std::ranges::find_if(
            events, [&](const Event& event) { return event.name == name && event.begin > Day(2027y / 1 / 1); });
    }
    int rewardCount = 0;
};

TEST_F(EventPromises, EventButtonsGiveTheRewardsShownBesideThem) {
    const std::set<std::string> withoutGifts{"Night Market", "Crystal sale", "More crystals"};  // tested below
    for (const int vip : {0, 8}) {
        std::set<std::string> names = withoutGifts;
        for (const Event& event : events) {
            if (event.begin < Day(2027y / 1 / 1) || !names.insert(event.name).second) continue;
            SCOPED_TRACE(event.name + ", VIP " + std::to_string(vip));
            ResetPlayer(vip);
            rewardCount = 0;
            for (Day day = event.begin; day < std::min(event.end, event.begin + days(9)); day += days(1)) {
                VisitMap(day, {event});
                CompleteAll();
                std::vector<EventScreen> places = EventScreens();
                if (places.empty()) places.push_back({"", "DailyCheckInScene", false});  // clubs have no button
                for (const EventScreen& place : places) {
                    if (place.scene == "FlashSaleConditionScene") continue;  // an offer for an achievement
                    if (vip > 0) CheckButtons(place, {"ClaimAll"});
                    CheckButtons(place, {"Claim", "Day_", "Take", "Exchange_", "Free_", "Premium_", "Buy"});
                }
            }
            EXPECT_GT(rewardCount, 0);
            EXPECT_EQ(errors, std::vector<std::string>());
            errors.clear();
        }
    }
}

// Tests the shop, with and without its crystal sales, and the Night Market.
TEST_F(EventPromises, PurchasesGiveTheGoodsShownBesideThem) {
    const std::vector<Event> sales{FindEvent("Night Market"), FindEvent("Crystal sale"), FindEvent("More crystals")};
    for (const int vip : {0, 5, 8})
        for (size_t sale = 0; sale <= sales.size(); ++sale) {
            std::vector<Event> running;
            if (sale < sales.size()) running.push_back(sales[sale]);
            SCOPED_TRACE((running.empty() ? "no sale" : running[0].name) + ", VIP " + std::to_string(vip));
            ResetPlayer(vip);
            Profile<Money>().SetCrystals(5000);
            VisitMap(running.empty() ? Day(2027y / 1 / 1) : running[0].begin, running);
            rewardCount = 0;
            CheckButtons({"", "ShopScene", false}, {"Buy"});
            if (sale == 0) CheckButtons({"", "BlackMarketScene", false}, {"Buy"});
            EXPECT_GT(rewardCount, 20);
            EXPECT_EQ(errors, std::vector<std::string>());
            errors.clear();
        }
}

TEST_F(EventPromises, NothingIsOfferedThatCanNoLongerBeUsed) {
    const auto count = [&](const Event& event, Day day, const char* chosen, const char* names) {
        VisitMap(day, {event});
        EXPECT_TRUE(Open({"", "EventScene", false}));
        for (const Ref<Button>& button : FindButtons("EventScene", {chosen})) button->Click();
        game.RunFrame(0.3f);
        const auto shown = std::ranges::count_if(FindButtons("EventScene", {names}), CanPress);
        ScreenStack::Instance().Close(true);
        game.RunFrame(0.3f);
        return shown;
    };
    const Event &week = FindEvent("Quest Week"), &gifts = FindEvent("Eight Gifts");
    EXPECT_GT(count(week, week.begin + days(2), "Day_3", "Go"), 0);
    EXPECT_EQ(count(week, week.begin + days(2), "Day_1", "Go"), 0) << "yesterday's quests no longer count";
    ResetPlayer(0);
    EXPECT_EQ(count(gifts, gifts.end - days(4), "Day_1", "Day_"), 4) << "the player starts late";
    ResetPlayer(0);
    EXPECT_EQ(count(gifts, gifts.begin, "Day_1", "Day_"), 8);
}

TEST_F(EventPromises, PassesSellNoMoreLevelsThanTheyHave) {
    for (const auto& [name, pass] : {std::pair<const char*, PassData*>{"Pool Party", &Profile<PoolPartyData>()},
                                     {"Lantern Pass", &Profile<LanternPassData>()}}) {
        VisitMap(FindEvent(name).begin, {FindEvent(name)});
        const auto& packs = pass->GetConfig().packs.All();
        const auto pack = *std::ranges::find(packs, pass->GetConfig().levelItem, &SaleBundleItemData::ItemType);
        const auto levels = [&] {
            const Gifts inside = Purchases::GiftsOf(*pack);
            return (*std::ranges::find(inside, pass->GetConfig().levelItem, &BaseItem::ItemType))->quantity;
        };
        EXPECT_EQ(levels(), 5) << name;
        pass->AddLevels(pass->LevelsLeft() - 2);
        EXPECT_EQ(levels(), 2) << name;
        Purchases::Buy(pack, [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
        EXPECT_TRUE(pass->IsAtLastLevel());
    }
}
