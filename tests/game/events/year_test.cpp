// Plays a year with one visit a week.
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/rules/battle_rewards.h"
#include "battle/rules/game_controller.h"
#include "battle/rules/loading_overlay.h"
#include "battle/rules/orders.h"
#include "calendar_year.h"
#include "hud/battle_end.h"
#include "player/money.h"

using namespace std::chrono;

// Wins, and collects, exchanges and buys everything that each event offers.
class YearOfEvents : public CalendarYear {
protected:
    // Wins a whole battle without a display. With much gold it is soon over.
    void WinBattle() {
        LoadingOverlay* curtain = std::exchange(LoadingOverlay::current, nullptr);
        Node& battle = Instantiate(*game.world.templates.Get("Battle"), nullptr);
        battle.Add<BattleRewards>(), battle.Add<BattleEnd>();
        battle.Get<GameController>()->PlayGame({.mapId = 4});
        for (int i = 0; i < 600 && !Battle::Current().isLoaded; ++i) game.RunFrame(1 / 60.f);
        Battle::Current().resources.SetGold(100000);
        int line = 0;
        for (const auto& slot : Battle::Current().map->Slots()) {
            Orders::Build(*slot, line++ % 4);
            for (int level = 0; level < 4; ++level) Orders::Upgrade(*slot, 0);
        }
        for (int i = 0; i < 9000 && !ScreenStack::Instance().IsScreenOpen("RewardPopupScene"); ++i) {
            if (i % 50 == 0) Orders::CallWave();
            game.RunFrame(0.1f);
        }
        ASSERT_TRUE(ScreenStack::Instance().IsScreenOpen("RewardPopupScene")) << "the battle does not end";
        EXPECT_GT(Battle::Current().resources.Lives(), 0);
        ScreenStack::Instance().BackToMain();
        battle.Destroy();
        game.RunFrame(1);
        LoadingOverlay::current = curtain;
    }
    static bool IsEmpty(const std::string& scene) {
        Node& root = ScreenStack::Instance().FindScreen(scene)->GetNode();
        Node* pages = root.Find("Pages");
        std::vector<Text*> texts;
        (pages ? *pages : root).GetAll(texts);
        return std::ranges::none_of(texts, [](Text* text) { return text->IsActive() && !text->ShownText().empty(); });
    }
    void PressAll(const EventScreen& place, std::initializer_list<const char*> names) {
        ASSERT_TRUE(Open(place));
        ForEachTab([&](size_t tab) {
            EXPECT_FALSE(IsEmpty(place.scene)) << "tab " << tab;
            for (const Ref<Button>& button : FindButtons(place.scene, names)) {
                if (!CanPress(button)) continue;
                button->Click();
                if (button && button->interactable) button->Click();  // like an accidental double tap
                ++pressed;
                if (!ReturnToScene(place.scene)) return false;  // some close when nothing is left to offer
            }
            return true;
        });
    }
    static float Wealth() { return Profile<Money>().Gems() + Profile<Money>().Crystals(); }

    int pressed = 0;
};

TEST_F(YearOfEvents, GivesNothingTwiceAndHasNoFaults) {
    std::set<std::string> seen;
    for (Day day = 2027y / 1 / 2; day < Day(2028y / 1 / 1); day += days(7)) {
        SCOPED_TRACE("day " + std::to_string((day - Day(2027y / 1 / 1)).count()));
        VisitMap(day, EventsOn(day));
        WinBattle();
        HubHooks::RefreshAll();
        for (const EventScreen& place : EventScreens()) {
            SCOPED_TRACE(place.scene);
            seen.insert(place.scene);
            PressAll(place, {"Claim", "Day_", "Take", "Exchange_", "Buy_", "Buy", "Light", "Spin"});
            for (int i = 0; i < 2; ++i)
                PressAll(place, {"Claim", "Day_", "Take"});  // quests raise levels, which bring new gifts
            const float before = Wealth();
            PressAll(place, {"Claim", "Day_", "Take"});
            EXPECT_EQ(Wealth(), before) << "something was given twice";
            EXPECT_EQ(errors, std::vector<std::string>());
            errors.clear();
        }
    }
    EXPECT_GE(seen.size(), 15u);
    EXPECT_GT(pressed, 150);
}

// Each event has a button on the map. Small events share one, with a tab each; clubs are tabs beside the daily gifts.
TEST_F(YearOfEvents, OpensEveryEvent) {
    std::set<std::string> seen;
    for (const Event& event : events) {
        if (!seen.insert(event.name).second) continue;
        SCOPED_TRACE(event.name);
        VisitMap(std::max(event.begin, Day(2026y / 1 / 1)) + days(1), {event});
        std::vector<EventScreen> ways = EventScreens();
        if (ways.empty()) ways.push_back({"", "DailyCheckInScene", false});
        ASSERT_EQ(ways.size(), 1u);
        ASSERT_TRUE(Open(ways[0]));
        EXPECT_FALSE(IsEmpty(ways[0].scene));
        const Node& screen = ScreenStack::Instance().FindScreen(ways[0].scene)->GetNode();
        const bool isClub = ways[0].buttonName.empty(), isSmall = ways[0].scene == "EventScene";
        const std::string tab = "Tab_" + std::to_string(event.types[0] - (isClub ? 58 : 0));
        EXPECT_TRUE((!isClub && !isSmall) || (screen.Find(tab) && screen.Find(tab)->IsActive()));
        ScreenStack::Instance().Close(true);
        game.RunFrame(0.3f);
    }
    EXPECT_GT(seen.size(), 25u);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(YearOfEvents, TheMapOpensAsFastWithManyEventsAsWithNone) {
    const Day today = 2027y / 1 / 1;
    std::vector<Event> all;  // the game's own calendar has up to five at once
    for (const Event& event : events)
        if (all.size() < 10 && (all.empty() || all.back().types != event.types))
            all.push_back({event.name, event.types, today, today + days(9), event.data});
    const auto milliseconds = [&](const std::vector<Event>& running) {
        VisitMap(today, running);
        ScreenStack& scenes = ScreenStack::Instance();
        scenes.OpenMain("WorldMap");
        double best = 1e9;
        for (int visit = 0; visit < 30; ++visit) {  // on most visits something opens by itself
            scenes.BackToMain();
            game.RunFrame(1);
            const clock_t begin = clock();
            scenes.ReopenMain();
            do game.RunFrame(0.1f);
            while (scenes.IsBusy());
            best = std::min(best, double(clock() - begin) * 1000 / CLOCKS_PER_SEC);
            game.RunFrame(1);
        }
        return best;
    };
    const double quiet = milliseconds({}), busy = milliseconds(all);
    RecordProperty("quiet", std::to_string(quiet)), RecordProperty("busy", std::to_string(busy));
    EXPECT_GE(EventScreens().size(), 8u);
    EXPECT_LT(busy, quiet * 1.3 + 5) << "milliseconds; " << quiet << " without events";
}
