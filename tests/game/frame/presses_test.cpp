#include "../all_screens.h"
#include "../hand.h"
#include "../looks/sample_player.h"
#include "../shop/paying_store.h"
#include "../stored_game.h"
#include "base/chance.h"
#include "base/log.h"
#include "base/online/event_list.h"
#include "base/start_step.h"
#include "features/offers/hero_choice.h"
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
constexpr int kParts = 8;  // side by side

// Where the back key by itself changes what he has.
constexpr std::pair<std::string_view, std::string_view> kMeant[]{
    {"EnhanceBench/Auto", "it goes on until he leaves the bench"},
    {"RequireBuyInvestScene/Panel/Price/Buy", "he is on the map again, where an offer begins"},
};

// Somebody who owns much of everything, on a day on which all events are on.
class Presses : public PayingPlayer, public testing::WithParamInterface<int> {
protected:
    Presses() {
        Log::IsTest = false;
        SetSeen(program.renderer, false);
        program.ui.Resize(1280, 720);
        StartStep::RunAll();
        EnrichPlayer();
        RuneBag& runes = Profile<Accessory>().Runes();
        runes.ClearAllRune();
        for (const int star : {0, 0, 0, 1, 1}) runes.AddRune(RuneItem(RuneType::Guard, star));
        for (const auto& rune : runes.GetRunes()) rune->SetShowNewRune(false);
        Profile<Accessory>().SaveSoon();
        AnnounceAllEvents();
        m_begin = StoredGame::Now();
    }
    ~Presses() override {
        EventList::Read("[]");
        Log::IsTest = true;
    }

    static int Frames(float seconds) { return int(std::lround(seconds / kFrame)); }
    void Wait(int frames) {
        for (int i = 0; i < frames; ++i) program.Frame(kFrame);
    }
    void Settle() {
        Wait(10);
        for (int i = 0; i < 100 && ScreenStack::Instance().IsBusy(); ++i) Wait(1);
    }

    // Above what is open. Some screens greet the player with others.
    void Show(const std::string& screen) {
        ScreenStack& screens = ScreenStack::Instance();
        if (screen == "WorldMap" || screen == "MainMenu") screens.OpenMain(screen);
        else screens.AddScreen(SampleOf(screen));
        Settle();
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != screen; ++i)
            screens.Close(true), Settle();
    }
    // The same player, the same chances, the same page: `way` names the buttons that lead there.
    void Open(const std::string& screen, const std::string& way) {
        Show("MainMenu");
        m_begin.Load();
        program.ui.texts.SetLanguage("en");
        HubHooks::RefreshDay();
        Chance::Seed(16);
        Show("WorldMap");
        if (screen != "WorldMap") Show(screen);
        std::istringstream names(way);
        for (std::string name; names >> name; Settle()) {
            const std::vector<Button*> all = All<Button>();
            const auto found =
                std::ranges::find(all, name, [](const Button* button) { return button->GetNode().name; });
            ASSERT_NE(found, all.end()) << screen << " has no " << name;
            (*found)->Click();
        }
    }
    template<class T>
    static std::vector<T*> All() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* part) { return !part->IsActive(); });
        return all;
    }

    struct State {
        std::string owned, seen;  // all that is saved of him but the moments; the open screens
    };
    State Now() {
        QuestSet::CatchUpAll();                                    // as on the map, which only some ways lead to
        static const std::regex kMoment("[0-9a-f]{32,}|\\d{9,}");  // or the name of a request
        State state{std::regex_replace(PlayerProfile::Instance().GetDataCloud(), kMoment, ""), ""};
        for (const Screen* screen : All<Screen>()) state.seen += "\n" + screen->GetNode().name;
        return state;
    }
    State After(Vec2 at, const Manner& manner) {
        constexpr float kLong = 2.5f;
        Wait(Frames(kLong - m_hand.Press(at, manner)));
        for (int i = 0; i < 400 && !All<LoadingBar>().empty(); ++i) Wait(1);  // a battle paints its map first
        Profile<HeroChoice>().ShowAgain();  // after a payment, once the map looks at the time
        return Now();
    }
    static void ExpectSame(const std::string& expected, const std::string& actual, const std::string& name) {
        const size_t same = size_t(std::ranges::mismatch(expected, actual).in1 - expected.begin());
        const size_t from = same - std::min(same, size_t(60));
        EXPECT_TRUE(expected == actual) << name << ":\n"
                                        << expected.substr(from, 120) << "\n"
                                        << actual.substr(from, 120);
    }

    struct Place {
        std::string name;
        Vec2 at;
    };
    // Of those that look alike, one.
    std::vector<Place> NewButtons(const std::string& screen) {
        std::vector<Place> places;
        if (m_known.insert(screen + "/back").second) places.push_back({"the back key", Hand::kBackKey});
        for (const Button* button : InReach<Button>()) {
            if (button->quick || !button->interactable) continue;
            const std::string name = PathOf(button->GetNode());
            static const std::regex kNumber("\\d+");
            if (m_known.insert(screen + std::regex_replace(name, kNumber, "")).second)
                places.push_back({name, MiddleOf(*button)});
        }
        return places;
    }
    void TryAll(const std::string& screen, const std::string& way) {
        Open(screen, way);
        for (const Place& place : NewButtons(screen)) {
            const std::string name = screen + ", " + place.name + " " + way + ", ";
            Open(screen, way);
            const State before = Now(), once = After(place.at, Hand::kOnce);
            for (const Manner& manner : Hand::kHasty) {
                const auto isMeant = [&](const auto& meant) { return place.name.ends_with(meant.first); };
                const bool isOneTap = manner.kind != Manner::BACK_BETWEEN;
                if (place.at == Hand::kBackKey && &manner != Hand::kHasty) continue;
                if (!isOneTap && std::ranges::any_of(kMeant, isMeant)) continue;
                Open(screen, way);
                const State hasty = After(place.at, manner);
                ExpectSame(once.owned, hasty.owned, name + manner.name);
                if (isOneTap) ExpectSame(once.seen, hasty.seen, name + manner.name);
            }
            if (place.at == Hand::kBackKey) continue;
            Open(screen, way);
            ExpectSame(before.owned, After(place.at, Hand::kDraggedOff).owned, name + Hand::kDraggedOff.name);
        }
    }

private:
    Hand m_hand{[this](float seconds) { Wait(Frames(seconds)); }};
    StoredGame m_begin;
    std::set<std::string> m_known;
};

}  // namespace

// SCREEN=ShopScene tries one alone.
TEST_P(Presses, TwiceOrWithTwoFingersBringsWhatOneBrings) {
    const char* only = std::getenv("SCREEN");
    const std::vector<std::string> screens = AllScreens();
    for (size_t i = size_t(GetParam()); i < screens.size(); i += kParts) {
        if (only && screens[i] != only) continue;
        TryAll(screens[i], "");
        Open(screens[i], "");
        std::vector<std::string> ways;
        for (const Toggle* toggle : All<Toggle>())
            if (!toggle->on && toggle->GetNode().GetInParents<ToggleGroup>()) ways.push_back(toggle->GetNode().name);
        if (screens[i] == "RuneScene") ways = {"Bag_4", "Bag_4 Compose", "Bag_4 Enhance", "Bag_4 Sell"};
        for (const std::string& way : ways) TryAll(screens[i], way);
    }
}
INSTANTIATE_TEST_SUITE_P(Part, Presses, testing::Range(0, kParts));
