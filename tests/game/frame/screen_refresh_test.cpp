#include "screens/screen_refresh.h"
#include "../all_screens.h"
#include "../looks/sample_player.h"
#include "../shop/instant_store.h"
#include "base/log.h"
#include "base/online/event_schedule.h"
#include "base/start_step.h"
#include "design/goods/shop_tables.h"
#include "features/events/clubs/club_data.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/halloween/halloween_data.h"
#include "features/events/hearts_day/hearts_day_data.h"
#include "features/events/live_event.h"
#include "features/events/new_year/new_year_data.h"
#include "features/events/rune_week/rune_week_data.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/rewards.h"
#include "screens/currency_header.h"
#include "screens/screen_stack.h"
#include "ui/button.h"
#include "ui/countdown.h"
#include "ui/image.h"
#include "ui/scroll_view.h"
#include "ui/text.h"
#include "ui/toggle.h"
#include "ui/toggle_group.h"

#include <SDL.h>
#include <nlohmann/json.hpp>

#include <cstdlib>
#include <set>

namespace {

constexpr int kPartCount = 8;  // the screens are divided into parts, which run in parallel

// Collects everything that today offers, so that nearly all countdowns run.
void ClaimDailyRewards() {
    DailyState& daily = Profile<DailyState>();
    if (!daily.checkIn.IsTakenToday()) daily.checkIn.Take();
    daily.trialHero.received = 1, daily.fortune.isFreeSpinUsed = true;
    ClubData& club = Profile<BreakfastClub>();
    FirstWeekData& week = Profile<FirstWeekData>();
    club.Join(), club.TakeFree();
    for (int day = 0; day < 7; ++day) {
        if (club.IsReady(day)) club.Take(day);
        if (week.CanTake(day)) week.Take(day, {});
        Profile<HeartsDayData>().days.Take(day), Profile<HalloweenData>().days.Take(day);
        Profile<RuneWeekData>().days.Take(day);
    }
    Profile<NewYearData>().parcels.Begin(0);
    Profile<NewYearData>().AddPack(*NewYearData::Packs().at(0));
    if (!Profile<MineData>().IsUpgrading()) Profile<MineData>().StartUpgrade(*Tables::mineLevels[1]);
    for (Section* section : std::initializer_list<Section*>{&daily, &Profile<HeartsDayData>(),
                                                            &Profile<HalloweenData>(), &Profile<RuneWeekData>()})
        section->SaveSoon();
    AutoSaver::Instance()->SaveMarked();  // the main menu reads what is stored
}

// A player who leaves a screen open for long, on a day with all events.
class OpenScreens : public PayingPlayer, public testing::WithParamInterface<int> {
protected:
    OpenScreens() {
        Log::isInfoEnabled = false;
        SetDrawingEnabled(program.renderer, false);
        program.ui.Resize(1280, 720);
        StartStep::RunAll();
        EnrichPlayer();
        ScreenStack::Instance();
        program.RunFrame(0.1f);
        GameClock::synced.Clear();  // the test sets the time without running the game's handlers
    }
    ~OpenScreens() override {
        EventSchedule::ReplaceWith("[]");
        GameClock::Reset();
        Log::isInfoEnabled = true;
    }

    static void BeginDay() {
        for (SignInDays* days :
             {&Profile<HeartsDayData>().days, &Profile<HalloweenData>().days, &Profile<RuneWeekData>().days})
            *days = SignInDays();
        AnnounceAllEvents();
        ClaimDailyRewards();
    }
    // Closes the screens above this one. The map opens some by itself, also when a day begins.
    void CloseAllAbove(const std::string& name) {
        ScreenStack& screens = ScreenStack::Instance();
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != name; ++i)
            screens.Close(true), WaitUntilIdle();
    }
    Screen* Open(const std::string& name, const std::string& tab = "") {
        ScreenStack& screens = ScreenStack::Instance();
        screens.OpenMain("MainMenu");
        WaitUntilIdle();
        if (name == "WorldMap") screens.OpenMain(name);
        else screens.AddScreen(SampleTarget(name));
        WaitUntilIdle(35);
        CloseAllAbove(name);
        for (Toggle* toggle : Tabs())
            if (toggle->GetNode().name == tab && !toggle->isOn) toggle->Click(), WaitUntilIdle();
        return screens.Front();
    }
    static std::vector<Toggle*> Tabs() {
        std::vector<Toggle*> all;
        if (const Screen* front = ScreenStack::Instance().Front()) front->GetNode().GetAll(all);
        std::erase_if(all, [](const Toggle* toggle) {
            return !toggle->IsActive() || !toggle->GetNode().GetInParents<ToggleGroup>();
        });
        return all;
    }
    static size_t CountGroups() {
        std::set<const ToggleGroup*> groups;
        for (const Toggle* toggle : Tabs()) groups.insert(toggle->GetNode().GetInParents<ToggleGroup>());
        return groups.size();
    }
    // The screens that this part tests, without those that need data to open.
    static std::vector<std::string> ScreensOfThisPart() {
        const char* only = std::getenv("SCREEN");
        const std::vector<std::string> all = AllScreens();
        std::vector<std::string> mine;
        for (size_t i = size_t(GetParam()); i < all.size(); i += kPartCount)
            if ((!only || all[i] == only) && !SampleTarget(all[i]).passData) mine.push_back(all[i]);
        return mine;
    }
    static double SecondsToNextEnd(const Screen& screen) {
        std::vector<Countdown*> clocks;
        screen.GetNode().GetAll(clocks);
        double next = double(GameClock::Instance().SecondsToEndOfGameDay()) + 1;
        for (const Countdown* clock : clocks)
            if (clock->IsActive() && clock->Remaining() > 0) next = std::min(next, clock->Remaining());
        return next;
    }
    void AdvanceClock(double seconds) {
        const DateTime then = GameClock::Instance().Now() + std::chrono::milliseconds(int64_t(seconds * 1000));
        GameClock::Reset();
        GameClock::Instance().SetServerTime(then, true);
        World::Get().clock.realNow += seconds;
    }
    // Everything that the front screen shows except running countdowns, one line for each node.
    static std::set<std::string> DescribeScreen() {
        std::set<std::string> seen;
        if (const Screen* front = ScreenStack::Instance().Front()) DescribeScreen(front->GetNode(), "", seen);
        return seen;
    }
    static void DescribeScreen(const Node& node, const std::string& above, std::set<std::string>& seen) {
        if (!node.IsActive() || node.name == "Urgent") return;  // the map chooses its urgent buttons when it opens
        const std::string path = above + "/" + node.name;
        std::string line = path;
        const Countdown* clock = node.Get<Countdown>();
        const bool isPurse = node.GetInParents<CurrencyHeader>();  // opening a screen may bring something
        if (Text* text = node.Get<Text>(); text && !isPurse && (!clock || clock->Remaining() <= 0))
            line += " \"" + text->ShownText() + "\"";
        if (const Image* image = node.Get<Image>()) line += " " + image->sprite;
        if (const Button* button = node.Get<Button>()) line += button->interactable ? "" : " grey";
        seen.insert(line);
        for (size_t i = 0; i < node.Children().size(); ++i)
            DescribeScreen(*node.Children()[i], path + "[" + std::to_string(i) + "]", seen);
    }
    // The first ones are enough: where another tab is open, hundreds of lines differ.
    static std::string Differences(const std::set<std::string>& open, const std::set<std::string>& anew) {
        constexpr size_t kEnough = 1000;  // letters
        std::string text;
        for (const std::string& line : open)
            if (!anew.contains(line) && text.size() < kEnough) text += "open:  " + line + "\n";
        for (const std::string& line : anew)
            if (!open.contains(line) && text.size() < 2 * kEnough) text += "anew:  " + line + "\n";
        return text;
    }
};

}  // namespace

// SCREEN=ShopScene tests that screen alone.
TEST_P(OpenScreens, AreUpToDateWhenACountdownEnds) {
    for (const std::string& name : ScreensOfThisPart()) {
        BeginDay();
        Open(name);
        std::vector<std::string> tabs;
        for (const Toggle* tab : Tabs()) tabs.push_back(tab->GetNode().name);
        if (tabs.empty()) tabs.push_back("");
        for (const std::string& tab : tabs) {
            BeginDay();
            Open(name, tab);  // the first visit clears the marks of new things
            const Screen* screen = Open(name, tab);
            if (!screen || screen->GetNode().name != name) break;
            if (CountGroups() > 1) continue;  // the player's choice in a second group of tabs is kept
            const double left = SecondsToNextEnd(*screen);
            AdvanceClock(left + 10);  // the frames so far were faster than the clock
            WaitUntilIdle();
            if (name == "WorldMap") CloseAllAbove(name);
            const auto open = DescribeScreen();
            Open(name, tab);
            EXPECT_EQ(Differences(open, DescribeScreen()), "") << name << " " << tab << " after " << left << " seconds";
        }
    }
}

// When the next run of an event begins, an open screen must show the new season.
TEST_P(OpenScreens, AreUpToDateWhenTheNextRunOfAnEventBegins) {
    for (const std::string& name : ScreensOfThisPart()) {
        BeginDay();
        for (const auto& [pass, points] : {std::pair{ItemType::BP_SEASON_2_EXP, 500}, {ItemType::POOL_PARTY_EXP, 500}})
            Rewards::Give(BaseItem(0, points, int(pass)), true, "test");
        Open(name);  // the first visit clears the marks of new things
        const Screen* screen = Open(name);
        if (!screen || screen->GetNode().name != name) continue;
        auto next = nlohmann::json::array();
        for (const ScheduledEvent& event : EventSchedule::All())
            next.push_back({{"0", event.id + "/next"},
                            {"1", event.type},
                            {"2", event.name},
                            {"3", event.data},
                            {"4", event.start},
                            {"5", event.end}});
        EventSchedule::ReplaceWith(next.dump());
        WaitUntilIdle();
        const auto open = DescribeScreen();
        for (const LiveEvent::Config* event : LiveEvent::OpenHubEvents())
            event->data().MarkSeen();  // else the screen opens at another new event
        Open(name);
        EXPECT_EQ(Differences(open, DescribeScreen()), "") << name;
    }
}

// The tab, the positions of lists and everything on the screen must stay.
TEST_P(OpenScreens, KeepTabsAndScrollPositionsWhenTheyRefresh) {
    for (const std::string& name : ScreensOfThisPart()) {
        BeginDay();
        Open(name);
        if (const auto tabs = Tabs(); !tabs.empty()) tabs.back()->Click(), WaitUntilIdle();
        const Screen* screen = ScreenStack::Instance().Front();
        std::vector<ScrollView*> lists;
        if (screen) screen->GetNode().GetAll(lists);
        for (ScrollView* list : lists) list->SetRelativePosition({0.7f, 0.7f});
        WaitUntilIdle();  // some lists stop at whole pages
        const auto places = [&] {
            std::vector<float> all;
            for (const ScrollView* list : lists) all.push_back(list->Offset().x + list->Offset().y);
            return all;
        };
        const auto before = places();
        const auto look = DescribeScreen();
        Profile<Money>().SaveSoon();
        for (int i = 0; i < 3; ++i) program.RunFrame(0.1f);
        EXPECT_EQ(places(), before) << name;
        EXPECT_EQ(Differences(look, DescribeScreen()), "") << name;
    }
}
INSTANTIATE_TEST_SUITE_P(Part, OpenScreens, testing::Range(0, kPartCount));

// Nothing changes while a finger is down, so that players get what they saw.
TEST_F(PayingPlayer, ScreensDoNotRefreshWhileTouched) {
    ScreenStack::Instance().AddScreen("CrystalMinePopUp");
    ASSERT_EQ(Play("wait CrystalMinePopUp\nrun 1\n"), "");
    const Text& price = *ScreenStack::Instance().Front()->GetNode().Find("Price")->Get<Text>();
    const auto shown = [&price] { return const_cast<Text&>(price).ShownText(); };
    const auto finger = [this](uint32_t type) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.x = event.tfinger.y = 0.01f;
        program.ui.input.Handle(event);
        program.RunFrame(0.1f);
    };
    const std::string before = shown();
    finger(SDL_FINGERDOWN);
    Profile<MineData>().RaiseLevelTo(3);
    program.RunFrame(0.1f);
    EXPECT_EQ(shown(), before);
    finger(SDL_FINGERUP);
    EXPECT_NE(shown(), before);
}
