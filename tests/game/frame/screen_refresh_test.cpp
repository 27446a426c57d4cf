#include "screens/screen_refresh.h"
#include "../all_screens.h"
#include "../looks/sample_player.h"
#include "../shop/paying_store.h"
#include "base/log.h"
#include "base/online/event_list.h"
#include "base/start_step.h"
#include "design/goods/shop_tables.h"
#include "features/events/clubs/club_data.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/halloween/halloween_data.h"
#include "features/events/hearts_day/hearts_day_data.h"
#include "features/events/new_year/new_year_data.h"
#include "features/events/rune_week/rune_week_data.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily.h"
#include "player/mine_data.h"
#include "screens/screen_stack.h"
#include "ui/button.h"
#include "ui/countdown.h"
#include "ui/image.h"
#include "ui/text.h"

#include <cstdlib>
#include <set>

namespace {

constexpr int kParts = 4;  // side by side

// So that nearly all clocks run.
void TakeAllOfToday() {
    Daily& daily = Profile<Daily>();
    daily.checkIn.Take(), daily.trialHero.received = 1, daily.fortune.isFreeSpinUsed = true;
    ClubData& club = Profile<BreakfastClub>();
    club.Join(), club.Take(0), club.TakeFree();
    Profile<FirstWeekData>().Take(0, {});
    Profile<HeartsDayData>().days.Take(0), Profile<HalloweenData>().days.Take(0), Profile<RuneWeekData>().days.Take(0);
    Profile<NewYearData>().BeginParcel(0);
    Profile<NewYearData>().CountPack(*NewYearData::Packs().at(0));
    Profile<MineData>().Upgrade(*Tables::mineLevels[1]);
}

// Somebody who looks at a screen for long, on a day on which all events are on.
class OpenScreens : public PayingPlayer, public testing::WithParamInterface<int> {
protected:
    OpenScreens() {
        Log::IsTest = false;
        SetSeen(program.renderer, false);
        program.ui.Resize(1280, 720);
        StartStep::RunAll();
        EnrichPlayer();
        ScreenStack::Instance();
        program.Frame(0.1f);
        GameClock::synced.Clear();  // nobody hears of it when the time is changed here
        AnnounceAllEvents();
        TakeAllOfToday();
    }
    ~OpenScreens() override {
        EventList::Read("[]");
        GameClock::Reset();
        Log::IsTest = true;
    }

    void Settle(int frames = 12) {
        const auto isBusy = [] {
            const Screen* front = ScreenStack::Instance().Front();
            return ScreenStack::Instance().IsBusy() || (front && front->isNotice);
        };
        for (int i = 0; i < 60 && (i < frames || isBusy()); ++i) program.Frame(0.1f);
    }
    // Some screens greet the player with others.
    Screen* Open(const std::string& name) {
        ScreenStack& screens = ScreenStack::Instance();
        screens.OpenMain("MainMenu");
        Settle();
        screens.OpenMain(SampleOf(name));
        Settle(35);
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != name; ++i)
            screens.Close(true), Settle();
        return screens.Front();
    }
    static double NextEnd(const Screen& screen) {
        std::vector<Countdown*> clocks;
        screen.GetNode().GetAll(clocks);
        double next = double(GameClock::Instance().GetEndTimeOfDaySecondsRemain()) + 1;
        for (const Countdown* clock : clocks)
            if (clock->IsActive() && clock->Left() > 0) next = std::min(next, clock->Left());
        return next;
    }
    void Pass(double seconds) {
        const DateTime then = GameClock::Instance().Now() + std::chrono::milliseconds(int64_t(seconds * 1000));
        GameClock::Reset();
        GameClock::Instance().Setup(then, true);
        World::Get().clock.realNow += seconds;
    }
    // All that he sees but the seconds of clocks, a line each.
    static std::set<std::string> Look() {
        std::set<std::string> seen;
        if (const Screen* front = ScreenStack::Instance().Front()) Look(front->GetNode(), "", seen);
        return seen;
    }
    static void Look(const Node& node, const std::string& above, std::set<std::string>& seen) {
        if (!node.IsActive()) return;
        const std::string path = above + "/" + node.name;
        std::string line = path;
        const Countdown* clock = node.Get<Countdown>();
        if (Text* text = node.Get<Text>(); text && (!clock || clock->Left() <= 0)) line += " \"" + text->Shown() + "\"";
        if (const Image* image = node.Get<Image>()) line += " " + image->sprite;
        if (const Button* button = node.Get<Button>()) line += button->interactable ? "" : " grey";
        seen.insert(line);
        for (size_t i = 0; i < node.Children().size(); ++i)
            Look(*node.Children()[i], path + "[" + std::to_string(i) + "]", seen);
    }
    static std::string Differences(const std::set<std::string>& open, const std::set<std::string>& anew) {
        std::string text;
        for (const std::string& line : open)
            if (!anew.contains(line)) text += "open:  " + line + "\n";
        for (const std::string& line : anew)
            if (!open.contains(line)) text += "anew:  " + line + "\n";
        return text;
    }
};

}  // namespace

// SCREEN=ShopScene looks at one alone.
TEST_P(OpenScreens, AreTheSameAsOpenedAnewWhenAClockHasEnded) {
    const char* only = std::getenv("SCREEN");
    const std::vector<std::string> screens = AllScreens();
    for (size_t i = size_t(GetParam()); i < screens.size(); i += kParts) {
        if ((only && screens[i] != only) || SampleOf(screens[i]).set) continue;  // those show what they were given
        Open(screens[i]);                                                        // what was new to him is no longer
        for (int clock = 0; clock < 3; ++clock) {
            const Screen* screen = Open(screens[i]);
            if (!screen || screen->GetNode().name != screens[i]) break;
            const double left = NextEnd(*screen);
            Pass(left + 1);  // the last second may still belong to the old
            Settle();
            const auto open = Look();
            Open(screens[i]);
            EXPECT_EQ(Differences(open, Look()), "") << screens[i] << " after " << left << " seconds";
        }
    }
}
INSTANTIATE_TEST_SUITE_P(Part, OpenScreens, testing::Range(0, kParts));
