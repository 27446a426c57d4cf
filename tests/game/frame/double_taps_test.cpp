#include "../all_screens.h"
#include "../game_snapshot.h"
#include "../looks/sample_player.h"
#include "../shop/instant_store.h"
#include "../touch_simulator.h"
#include "base/log.h"
#include "base/online/event_schedule.h"
#include "base/random.h"
#include "base/start_step.h"
#include "features/offers/hero_choice_offer.h"
#include "features/quests/quest_set.h"
#include "features/worldmap/hub_hooks.h"
#include "screens/loading_bar.h"
#include "screens/screen_stack.h"
#include "ui/toggle.h"

#include <cstdlib>
#include <regex>
#include <set>
#include <sstream>

namespace {

constexpr float kFrame = 0.05f;
constexpr int kPartCount = 8;  // the screens are divided into parts, which run in parallel

// Buttons after which the back key alone changes what the player owns.
constexpr std::pair<std::string_view, std::string_view> kExceptions[]{
    {"EnhanceBench/Auto", "continues until the player leaves the bench"},
    {"RequireBuyInvestScene/Panel/Price/Buy", "returns to the map, where an offer begins"},
    {"DialogEndGamePopupScene/Safe/Skip", "skips the conversation, and the back key then skips the rest of the story"},
};

// A player who owns much of everything, on a day with all events.
class DoubleTaps : public PayingPlayer, public testing::WithParamInterface<int> {
protected:
    DoubleTaps() {
        Log::isInfoEnabled = false;
        SetDrawingEnabled(program.renderer, false);
        program.ui.Resize(1280, 720);
        StartStep::RunAll();
        EnrichPlayer();
        RuneBag& runes = Profile<HeroEquipment>().Runes();
        runes.Clear();
        for (const int star : {0, 0, 0, 1, 1}) runes.AddRune(RuneItem(RuneType::Guard, star));
        for (const auto& rune : runes.FreeRunes()) rune->SetNew(false);
        Profile<HeroEquipment>().SaveSoon();
        AnnounceAllEvents();
        m_initialGame = GameSnapshot::Capture();
    }
    ~DoubleTaps() override {
        EventSchedule::ReplaceWith("[]");
        Log::isInfoEnabled = true;
    }

    static int ToFrames(float seconds) { return int(std::lround(seconds / kFrame)); }
    void RunFrames(int frames) {
        for (int i = 0; i < frames; ++i) program.RunFrame(kFrame);
    }
    void WaitUntilIdle() {
        RunFrames(10);
        for (int i = 0; i < 100 && ScreenStack::Instance().IsBusy(); ++i) RunFrames(1);
    }

    // Opens a screen, and closes others that open with it.
    void OpenAlone(const std::string& screen) {
        ScreenStack& screens = ScreenStack::Instance();
        if (screen == "WorldMap" || screen == "MainMenu") screens.OpenMain(screen);
        else screens.AddScreen(SampleTarget(screen));
        WaitUntilIdle();
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != screen; ++i)
            screens.Close(true), WaitUntilIdle();
    }
    // Restores the same saved game and random seed, and opens the same page. `way` names the buttons that lead there.
    void ResetAndOpen(const std::string& screen, const std::string& way) {
        OpenAlone("MainMenu");
        m_initialGame.Restore();
        program.ui.texts.SetLanguage("en");
        HubHooks::RefreshAll();
        Random::Seed(16);
        OpenAlone("WorldMap");
        if (screen != "WorldMap") OpenAlone(screen);
        std::istringstream names(way);
        for (std::string name; names >> name; WaitUntilIdle()) {
            const std::vector<Button*> all = FindActive<Button>();
            const auto found =
                std::ranges::find(all, name, [](const Button* button) { return button->GetNode().name; });
            ASSERT_NE(found, all.end()) << screen << " has no " << name;
            (*found)->Click();
        }
    }
    template<class T>
    static std::vector<T*> FindActive() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* part) { return !part->IsActive(); });
        return all;
    }

    struct State {
        std::string savedGame, openScreens;  // the saved game without times, and the names of the open screens
    };
    State CurrentState() {
        QuestSet::CatchUpAll();                                    // as the map does, which not every button leads to
        static const std::regex kMoment("[0-9a-f]{32,}|\\d{9,}");  // times and request ids
        State state{std::regex_replace(PlayerProfile::Instance().MakeCloudCopy(), kMoment, ""), ""};
        for (const Screen* screen : FindActive<Screen>()) state.openScreens += "\n" + screen->GetNode().name;
        return state;
    }
    State StateAfter(Vec2 at, const TapGesture& gesture) {
        constexpr float kLong = 2.5f;
        RunFrames(ToFrames(kLong - m_touches.PerformGesture(at, gesture)));
        for (int i = 0; i < 400 && !FindActive<LoadingBar>().empty(); ++i)
            RunFrames(1);                     // a battle draws its map first
        Profile<HeroChoiceOffer>().Reopen();  // as the map does after a payment
        return CurrentState();
    }
    static void ExpectSame(const std::string& expected, const std::string& actual, const std::string& name) {
        const size_t same = size_t(std::ranges::mismatch(expected, actual).in1 - expected.begin());
        const size_t from = same - std::min(same, size_t(60));
        EXPECT_TRUE(expected == actual) << name << ":\n"
                                        << expected.substr(from, 120) << "\n"
                                        << actual.substr(from, 120);
    }

    struct ButtonPosition {
        std::string name;
        Vec2 position;
    };
    // Returns the buttons that were not tested yet. Of buttons whose names differ only in a number, returns one.
    std::vector<ButtonPosition> NewButtons(const std::string& screen) {
        std::vector<ButtonPosition> places;
        if (m_knownButtons.insert(screen + "/back").second)
            places.push_back({"the back key", TouchSimulator::kBackKey});
        for (const Button* button : TouchableWidgets<Button>()) {
            if (button->allowsRapidTaps || !button->interactable) continue;
            const std::string name = WidgetPath(button->GetNode());
            static const std::regex kNumber("\\d+");
            if (m_knownButtons.insert(screen + std::regex_replace(name, kNumber, "")).second)
                places.push_back({name, CentreOf(*button)});
        }
        return places;
    }
    void TryAllButtons(const std::string& screen, const std::string& way) {
        ResetAndOpen(screen, way);
        for (const ButtonPosition& place : NewButtons(screen)) {
            const std::string name = screen + ", " + place.name + " " + way + ", ";
            ResetAndOpen(screen, way);
            const State before = CurrentState(), once = StateAfter(place.position, TouchSimulator::kSingleTap);
            for (const TapGesture& gesture : TouchSimulator::kRapidGestures) {
                const auto isMeant = [&](const auto& meant) { return place.name.ends_with(meant.first); };
                const bool isOneTap = gesture.kind != TapGesture::BACK_BETWEEN;
                if (place.position == TouchSimulator::kBackKey && &gesture != TouchSimulator::kRapidGestures) continue;
                if (!isOneTap && std::ranges::any_of(kExceptions, isMeant)) continue;
                ResetAndOpen(screen, way);
                const State hasty = StateAfter(place.position, gesture);
                ExpectSame(once.savedGame, hasty.savedGame, name + gesture.name);
                if (isOneTap) ExpectSame(once.openScreens, hasty.openScreens, name + gesture.name);
            }
            if (place.position == TouchSimulator::kBackKey) continue;
            ResetAndOpen(screen, way);
            ExpectSame(before.savedGame, StateAfter(place.position, TouchSimulator::kDraggedOff).savedGame,
                       name + TouchSimulator::kDraggedOff.name);
        }
    }

private:
    TouchSimulator m_touches{[this](float seconds) { RunFrames(ToFrames(seconds)); }};
    GameSnapshot m_initialGame;
    std::set<std::string> m_knownButtons;
};

}  // namespace

// SCREEN=ShopScene tests that screen alone.
TEST_P(DoubleTaps, DoubleAndTwoFingerTapsActLikeOneTap) {
    const char* only = std::getenv("SCREEN");
    const std::vector<std::string> screens = AllScreens();
    for (size_t i = size_t(GetParam()); i < screens.size(); i += kPartCount) {
        if (only && screens[i] != only) continue;
        TryAllButtons(screens[i], "");
        ResetAndOpen(screens[i], "");
        std::vector<std::string> ways;
        for (const Toggle* toggle : FindActive<Toggle>())
            if (!toggle->isOn && toggle->GetNode().GetInParents<ToggleGroup>()) ways.push_back(toggle->GetNode().name);
        if (screens[i] == "RuneScene") ways = {"Bag_4", "Bag_4 Compose", "Bag_4 Enhance", "Bag_4 Sell"};
        for (const std::string& way : ways) TryAllButtons(screens[i], way);
    }
}
INSTANTIATE_TEST_SUITE_P(Part, DoubleTaps, testing::Range(0, kPartCount));
