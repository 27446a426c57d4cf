#include "../all_screens.h"
#include "../events/calendar_year.h"
#include "../hand.h"
#include "../looks/sample_player.h"
#include "../random_walk.h"
#include "../stored_game.h"
#include "base/chance.h"
#include "base/log.h"
#include "base/start_step.h"
#include "features/offers/deed_offers.h"
#include "features/offers/one_time_offers.h"
#include "player/saving/version_check.h"
#include "screens/loading_bar.h"
#include "screens/remembered.h"

#include <random>
#include <regex>

using namespace std::chrono;

namespace {

constexpr float kFrame = 0.05f;
constexpr int kSeen = 32;  // frames after which everybody has seen what came

constexpr int kHaste = 5;  // and fewer, in which nobody has
constexpr int kDrum = 8;   // as long may somebody drum before he has to see what his first tap has brought

// Where two quick taps are a gesture, which no patient player makes.
constexpr std::pair<std::string_view, std::string_view> kMeant[]{{"/Slots/Slot_", "takes the rune off"},
                                                                 {"/BagRunes/Bag_", "puts the rune on"}};

// Somebody on some day who taps his way through the game, and then becomes impatient. What that brings, he could also
// have had by looking first: what he pressed was there when he first put his finger on it, or at least its screen was.
class RandomPresses : public CalendarYear {
protected:
    RandomPresses() {
        Log::IsTest = false;
        ScreenStack::Instance();
        game.Frame(0.1f);
        GameClock::synced.Clear();  // nobody hears of it when the time is changed here
    }

    void Walk(unsigned seed) {
        m_chance.seed(seed);
        BeSomebody();
        m_way.clear();
        m_screen = Draw(4) ? One(m_screens) : "";
        m_names += " > " + m_screen;
        for (int steps = Draw(6); steps >= 0; --steps) {
            BeginAgain();
            m_before = Sight();
            const std::vector<Place> places = Places();
            if (places.empty() || IsFighting()) break;
            const Place& next = places[size_t(Draw(int(places.size())))];
            for (int tries = 0; tries < 2; ++tries) TryHaste(places);
            m_way.push_back(next.at);
            m_names += " > " + next.name;
        }
    }

private:
    struct Place {
        std::string name;
        Vec2 at;
    };
    struct Step {
        enum { TAP, BACK_KEY, DRAG, THROW } kind = TAP;
        Vec2 at{}, to{};
        int pause = 0;  // frames before it; kBoth: another finger, which is down before the last one has left
    };
    static constexpr int kBoth = -1;
    using Haste = std::vector<Step>;

    int Draw(int below) { return below > 0 ? int(m_chance() % unsigned(below)) : 0; }
    template<class T>
    const T& One(const std::vector<T>& all) {
        return all[size_t(Draw(int(all.size())))];
    }

    // ---- Who he is

    void BeSomebody() {
        m_now = Day(2027y / 1 / 1) + days(Draw(365)) + hours(1 + Draw(22)) + seconds(Draw(3600));
        SetClock();
        PlayerProfile::Instance().ClearData();
        const int maps = Draw(4) ? Draw(40) : 1 + Draw(6);
        for (int map = 0; map <= maps; ++map) Profile<Progress>().GetMap(map)->star = 1 + Draw(9);
        Money& money = Profile<Money>();
        money.SetGem(One<int>({0, 60, 900, 50000})), money.SetCrystal(One<int>({0, 300, 90000}));
        money.SetVipPoint(One<int>({0, 0, 150, 5000}));
        if (Draw(2)) EnrichPlayer();
        m_language = One<std::string>({"en", "de", "ru", "th", "ja"});
        m_shape = One<Vec2>({{1280, 720}, {1280, 960}, {1600, 720}});
        m_names = FormatDay() + ", " + m_language + ", " + std::to_string(int(m_shape.y)) + ", maps " +
                  std::to_string(maps + 1) + ": WorldMap";
        StartStep::RunAll();
        Come();
        m_begin = StoredGame::Now();
    }
    std::string FormatDay() const { return GameClock::FormatSecondsToYYYYMMDD(GameClock::ToSeconds(m_now)); }
    void SetClock() const {
        GameClock::Reset();
        GameClock::Instance().Setup(m_now + milliseconds(m_frames * 50), true);
    }
    void Come() {
        const Day day = floor<days>(m_now);
        ComeOn(day, On(day));
        SetClock();
    }
    // The same player, the same chances, the same way.
    void BeginAgain() {
        ScreenStack::Instance().OpenMain("MainMenu");
        Wait(12);
        m_frames = 0;
        SetClock();
        VersionCheck::Reset();
        OneTimeOffers::isNew = false, DeedOffers::newest.reset();
        Remembered::forget.Raise(), HubHooks::isLedOn = false;
        m_begin.Load();
        program.ui.texts.SetLanguage(m_language);
        program.ui.Resize(int(m_shape.x), int(m_shape.y));
        Come();
        Chance::Seed(16);
        ScreenStack::Instance().OpenMain("WorldMap");
        Wait(kSeen);
        if (!m_screen.empty()) ScreenStack::Instance().AddScreen(SampleOf(m_screen)), Wait(kSeen);
        for (const Vec2 at : m_way) m_hand.Tap(at), Wait(kSeen);
        m_begun = m_frames;
    }
    // Until the moment at which the slowest has done all of it, too.
    void WaitAfter(const Haste& haste) { Wait(m_begun + int(haste.size() + 1) * (kSeen + 8) - m_frames); }
    void Wait(int frames) {
        for (int i = 0; i < frames; ++i) ++m_frames, SetClock(), program.Frame(kFrame);
    }
    static bool IsFighting() {
        const std::string place = ScreenStack::Instance().StackScreenBottom();
        return place != "WorldMap" || LoadingBar::Instance().IsShowLoading();
    }

    // ---- What he sees

    static Button* ButtonAt(Vec2 at) {
        const Node* hit = Ui::Get().At(at);
        Button* button = hit ? dynamic_cast<Button*>(hit->GetInParents<Touchable>()) : nullptr;
        return button && button->interactable ? button : nullptr;
    }
    // Of those that are alike, one.
    std::vector<Place> Places() {
        std::vector<Button*> buttons = InReach<Button>();
        std::ranges::shuffle(buttons, m_chance);
        std::vector<Place> places;
        std::set<std::string> known;
        static const std::regex kNumber("\\d+");
        for (const Button* button : buttons) {
            const std::string name = PathOf(button->GetNode());
            if (button->interactable && known.insert(std::regex_replace(name, kNumber, "")).second)
                places.push_back({name, MiddleOf(*button)});
        }
        return places;
    }
    static std::string LookAt(Vec2 at, bool isScreenEnough) {
        const Button* button = ButtonAt(at);
        const std::string path = button ? PathOf(button->GetNode()) : "";
        return isScreenEnough ? path.substr(0, path.find('/')) : path;
    }
    static std::string Owned() {
        static const std::regex kMoment("[0-9a-f]{32,}|\\d{9,}");  // or the name of a request
        return std::regex_replace(PlayerProfile::Instance().GetDataCloud(), kMoment, "");
    }
    // A popup that came by itself may have caught a tap on the way: then it has led elsewhere, and nothing can be
    // compared.
    static std::string Sight() {
        std::string sight = Owned();
        for (const auto& screen : ScreenStack::Instance().Seen()) sight += "\n" + screen->GetNode().name;
        return sight;
    }

    // ---- What he does

    void Do(const Step& step) {
        switch (step.kind) {
            case Step::TAP:
                return m_hand.Tap(step.at);
            case Step::BACK_KEY:
                return m_hand.PressBack();
            case Step::DRAG:
            case Step::THROW:
                m_hand.Finger(SDL_FINGERDOWN, 1, step.at);
                for (int i = 1; i <= 4; ++i)
                    Wait(1), m_hand.Finger(SDL_FINGERMOTION, 1, step.at + (step.to - step.at) * (float(i) / 4));
                if (step.kind == Step::DRAG) Wait(3);
                return m_hand.Finger(SDL_FINGERUP, 1, step.to);
        }
    }
    void DoBoth(Vec2 first, Vec2 other) {
        m_hand.Finger(SDL_FINGERDOWN, 1, first), m_hand.Finger(SDL_FINGERDOWN, 2, other), Wait(1);
        m_hand.Finger(SDL_FINGERUP, 1, first), Wait(1), m_hand.Finger(SDL_FINGERUP, 2, other);
    }
    Haste NewHaste(const std::vector<Place>& places, std::string& name) {
        const Place &first = One(places), &other = One(places);
        name = first.name;
        switch (Draw(6)) {
            case 0: {
                name += ", the back key between";
                const int before = Draw(kHaste);
                return {{Step::TAP, first.at},
                        {Step::BACK_KEY, {}, {}, before},
                        {Step::TAP, first.at, {}, Draw(kHaste - before)}};
            }
            case 1:
                name += ", then " + other.name;
                return {{Step::TAP, first.at}, {Step::TAP, other.at, {}, Draw(kHaste)}};
            case 2:
                name += ", dragged to " + other.name;
                return {{Step::DRAG, first.at, other.at}};
            case 3: {
                name += ", thrown";
                const Vec2 way = Draw(2) ? Vec2{0, -200} : Vec2{-200, 0};
                return {{Step::THROW, first.at, first.at + way}, {Step::TAP, first.at, {}, Draw(kHaste)}};
            }
            case 4:
                name += ", with another finger on " + other.name;
                return {{Step::TAP, first.at}, {Step::TAP, other.at, {}, kBoth}};
            default: {
                name += ", drummed";
                Haste drum{{Step::TAP, first.at, {}}};
                for (int taps = 1 + Draw(4), left = kDrum; taps > 0 && left > 0; --taps) {
                    drum.push_back({Step::TAP, first.at, {}, Draw(std::min(kHaste, left))});
                    left -= drum.back().pause + 1;  // which the tap itself takes
                }
                return drum;
            }
        }
    }
    // All that he could have had by waiting after each step, and by leaving some out.
    std::set<std::string> Patient(const Haste& haste) {
        std::set<std::string> all;
        std::set<std::vector<size_t>> known;
        for (unsigned chosen = 0; chosen < 1u << haste.size(); ++chosen) {
            std::vector<size_t> steps;
            for (size_t i = 0; i < haste.size(); ++i)
                if (chosen >> i & 1) steps.push_back(i);
            // of taps at one place only their number counts
            std::vector<size_t> kinds = steps;
            for (size_t& step : kinds)
                step = size_t(std::ranges::find_if(haste,
                                                   [&](const Step& one) {
                                                       return one.kind == haste[step].kind && one.at == haste[step].at;
                                                   }) -
                              haste.begin());
            if (!known.insert(kinds).second) continue;
            BeginAgain();
            if (Sight() != m_before) return {};
            const auto lookAt = [&](const Step& step) { return LookAt(step.at, step.at != haste[0].at); };
            std::vector<std::string> looks;
            for (const Step& step : haste) looks.push_back(lookAt(step));
            bool isSeen = true;
            for (const size_t step : steps) {
                isSeen &= haste[step].kind != Step::TAP || lookAt(haste[step]) == looks[step];
                if (!isSeen) break;
                Do(haste[step]), Wait(kSeen);
            }
            if (isSeen) WaitAfter(haste), all.insert(Owned());
        }
        return all;
    }
    void TryHaste(const std::vector<Place>& places) {
        std::string name;
        const Haste haste = NewHaste(places, name);
        const bool isTwice = haste.size() > 1 && haste[0].kind == Step::TAP && haste[0].at == haste.back().at;
        if (isTwice && std::ranges::any_of(kMeant, [&](const auto& one) { return name.find(one.first) != name.npos; }))
            return;
        BeginAgain();
        if (Sight() != m_before) return;
        if (haste.back().pause == kBoth) DoBoth(haste[0].at, haste[1].at);
        else
            for (const Step& step : haste) Wait(step.pause), Do(step);
        WaitAfter(haste);
        const std::string owned = Owned();
        const std::set<std::string> patient = Patient(haste);
        if (patient.empty() || patient.contains(owned)) return;
        std::string nearest;
        size_t most = 0;
        for (const std::string& one : patient) {
            const size_t same = size_t(std::ranges::mismatch(one, owned).in1 - one.begin());
            if (same >= most) most = same, nearest = one;
        }
        const size_t from = most - std::min(most, size_t(80));
        ADD_FAILURE() << m_names << ": " << name << "\n"
                      << owned.substr(from, 160) << "\ninstead of\n"
                      << nearest.substr(from, 160);
    }

    std::mt19937 m_chance;
    Hand m_hand{[this](float seconds) { Wait(int(std::lround(seconds / kFrame))); }};
    DateTime m_now;
    int m_frames = 0, m_begun = 0;
    std::string m_language, m_names, m_before;
    Vec2 m_shape;
    std::string m_screen;  // that he begins on
    const std::vector<std::string> m_screens = AllScreens();
    std::vector<Vec2> m_way;
    StoredGame m_begin;
};

}  // namespace

TEST_F(RandomPresses, SpendNothingUnseen) {
    WalkAtRandom(3, [this](unsigned seed) { Walk(seed); });
}
