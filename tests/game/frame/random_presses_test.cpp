#include "../all_screens.h"
#include "../events/calendar_year.h"
#include "../game_snapshot.h"
#include "../looks/sample_player.h"
#include "../random_seeds.h"
#include "../touch_simulator.h"
#include "base/log.h"
#include "base/random.h"
#include "base/start_step.h"
#include "player/saving/version_check.h"
#include "screens/loading_bar.h"
#include "screens/remembered_index.h"

#include <random>
#include <regex>

using namespace std::chrono;

namespace {

constexpr float kFrame = 0.05f;
constexpr int kNoticeFrames = 32;  // frames after which every player has noticed a change

constexpr int kRapidFrames = 5;     // frames in which no player notices a change
constexpr int kRapidTapFrames = 8;  // frames for rapid taps before the player must notice what the first one did

// Buttons for which two quick taps are a gesture of their own.
constexpr std::pair<std::string_view, std::string_view> kExceptions[]{{"/Slots/Slot_", "takes the rune off"},
                                                                      {"/BagRunes/Bag_", "puts the rune on"}};

// A random player on a random day who taps through the game, and then becomes impatient. Rapid input may only lead to
// results that a patient player could also reach: each button that was pressed, or at least its screen, was visible
// when the first touch began.
class RandomPresses : public CalendarYear {
protected:
    RandomPresses() {
        Log::isInfoEnabled = false;
        ScreenStack::Instance();
        game.RunFrame(0.1f);
        GameClock::synced.Clear();  // the test sets the time without running the game's handlers
    }

    void RunSeed(unsigned seed) {
        m_random.seed(seed);
        CreateRandomPlayer();
        m_tapPath.clear();
        m_firstScreen = Roll(4) ? PickOne(m_screens) : "";
        m_description += " > " + m_firstScreen;
        for (int steps = Roll(6); steps >= 0; --steps) {
            ResetToStart();
            m_initialState = DescribeState();
            const std::vector<ButtonPosition> places = TappableButtons();
            if (places.empty() || HasLeftMap()) break;
            const ButtonPosition& next = places[size_t(Roll(int(places.size())))];
            for (int tries = 0; tries < 2; ++tries) TryRapidInputs(places);
            m_tapPath.push_back(next.position);
            m_description += " > " + next.name;
        }
    }

private:
    struct ButtonPosition {
        std::string name;
        Vec2 position;
    };
    struct InputStep {
        enum { TAP, BACK_KEY, DRAG, THROW } kind = TAP;
        Vec2 position{}, dragEnd{};
        // Frames before this step. kSecondFinger: a second finger touches before the first one leaves.
        int pause = 0;
    };
    static constexpr int kSecondFinger = -1;
    using InputSequence = std::vector<InputStep>;

    int Roll(int below) { return below > 0 ? int(m_random() % unsigned(below)) : 0; }
    template<class T>
    const T& PickOne(const std::vector<T>& all) {
        return all[size_t(Roll(int(all.size())))];
    }

    // ---- The player

    void CreateRandomPlayer() {
        m_now = Day(2027y / 1 / 1) + days(Roll(365)) + hours(1 + Roll(22)) + seconds(Roll(3600));
        SetClock();
        PlayerProfile::Instance().ClearData();
        const int maps = Roll(4) ? Roll(40) : 1 + Roll(6);
        for (int map = 0; map <= maps; ++map) Profile<Progress>().GetMap(map)->stars = 1 + Roll(9);
        Money& money = Profile<Money>();
        money.SetGems(PickOne<int>({0, 60, 900, 50000})), money.SetCrystals(PickOne<int>({0, 300, 90000}));
        money.SetVipPoints(PickOne<int>({0, 0, 150, 5000}));
        if (Roll(2)) EnrichPlayer();
        m_language = PickOne<std::string>({"en", "de", "ru", "th", "ja"});
        m_screenSize = PickOne<Vec2>({{1280, 720}, {1280, 960}, {1600, 720}});
        m_description = FormatDay() + ", " + m_language + ", " + std::to_string(int(m_screenSize.y)) + ", maps " +
                        std::to_string(maps + 1) + ": WorldMap";
        StartStep::RunAll();
        StartDay();
        m_initialGame = GameSnapshot::Capture();
    }
    std::string FormatDay() const { return GameClock::FormatSecondsToYYYYMMDD(GameClock::ToSeconds(m_now)); }
    void SetClock() const {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(m_now + milliseconds(m_frameCount * 50), true);
    }
    void StartDay() {
        const Day day = floor<days>(m_now);
        VisitMap(day, EventsOn(day));
        SetClock();
    }
    // Restores the same saved game, time and random seed, and repeats the taps that lead to the tested screen.
    void ResetToStart() {
        ScreenStack::Instance().OpenMain("MainMenu");
        RunFrames(12);
        m_frameCount = 0;
        SetClock();
        VersionCheck::Reset();
        RememberedIndex::forgetAll.Raise(), HubHooks::areDailyPopupsBlocked = false;
        m_initialGame.Restore();
        program.ui.texts.SetLanguage(m_language);
        program.ui.Resize(int(m_screenSize.x), int(m_screenSize.y));
        StartDay();
        Random::Seed(16);
        ScreenStack::Instance().OpenMain("WorldMap");
        RunFrames(kNoticeFrames);
        if (!m_firstScreen.empty())
            ScreenStack::Instance().AddScreen(SampleTarget(m_firstScreen)), RunFrames(kNoticeFrames);
        for (const Vec2 at : m_tapPath) m_touches.Tap(at), RunFrames(kNoticeFrames);
        m_startFrame = m_frameCount;
    }
    // Waits until the time at which the slowest player would have finished the same inputs.
    void WaitForSlowest(const InputSequence& inputs) {
        RunFrames(m_startFrame + int(inputs.size() + 1) * (kNoticeFrames + 8) - m_frameCount);
    }
    void RunFrames(int frames) {
        for (int i = 0; i < frames; ++i) ++m_frameCount, SetClock(), program.RunFrame(kFrame);
    }
    static bool HasLeftMap() {
        const std::string place = ScreenStack::Instance().MainScreenName();
        return place != "WorldMap" || LoadingBar::Instance().IsShown();
    }

    // ---- What the screen shows

    static Button* FindButtonAt(Vec2 at) {
        const Node* hit = Ui::Get().FindNodeAt(at);
        Button* button = hit ? dynamic_cast<Button*>(hit->GetInParents<Touchable>()) : nullptr;
        return button && button->interactable ? button : nullptr;
    }
    // Returns the buttons in random order. Of buttons whose names differ only in a number, returns one.
    std::vector<ButtonPosition> TappableButtons() {
        std::vector<Button*> buttons = TouchableWidgets<Button>();
        std::ranges::shuffle(buttons, m_random);
        std::vector<ButtonPosition> places;
        std::set<std::string> known;
        static const std::regex kNumber("\\d+");
        for (const Button* button : buttons) {
            const std::string name = WidgetPath(button->GetNode());
            if (button->interactable && known.insert(std::regex_replace(name, kNumber, "")).second)
                places.push_back({name, CentreOf(*button)});
        }
        return places;
    }
    static std::string DescribeTarget(Vec2 at, bool isScreenEnough) {
        const Button* button = FindButtonAt(at);
        const std::string path = button ? WidgetPath(button->GetNode()) : "";
        return isScreenEnough ? path.substr(0, path.find('/')) : path;
    }
    static std::string ReadSavedGame() {
        static const std::regex kMoment("[0-9a-f]{32,}|\\d{9,}");  // times and request ids
        return std::regex_replace(PlayerProfile::Instance().MakeCloudCopy(), kMoment, "");
    }
    // Returns the saved game and the visible screens. If a popup that opened by itself has caught one of the taps, this
    // differs from the initial state, and the results cannot be compared.
    static std::string DescribeState() {
        std::string sight = ReadSavedGame();
        for (const auto& screen : ScreenStack::Instance().VisibleScreens()) sight += "\n" + screen->GetNode().name;
        return sight;
    }

    // ---- Input

    void Perform(const InputStep& step) {
        switch (step.kind) {
            case InputStep::TAP:
                return m_touches.Tap(step.position);
            case InputStep::BACK_KEY:
                return m_touches.PressBack();
            case InputStep::DRAG:
            case InputStep::THROW:
                m_touches.SendTouch(SDL_FINGERDOWN, 1, step.position);
                for (int i = 1; i <= 4; ++i)
                    RunFrames(1), m_touches.SendTouch(SDL_FINGERMOTION, 1,
                                                      step.position + (step.dragEnd - step.position) * (float(i) / 4));
                if (step.kind == InputStep::DRAG) RunFrames(3);
                return m_touches.SendTouch(SDL_FINGERUP, 1, step.dragEnd);
        }
    }
    void TapWithTwoFingers(Vec2 first, Vec2 other) {
        m_touches.SendTouch(SDL_FINGERDOWN, 1, first), m_touches.SendTouch(SDL_FINGERDOWN, 2, other), RunFrames(1);
        m_touches.SendTouch(SDL_FINGERUP, 1, first), RunFrames(1), m_touches.SendTouch(SDL_FINGERUP, 2, other);
    }
    InputSequence MakeRapidInputs(const std::vector<ButtonPosition>& places, std::string& name) {
        const ButtonPosition &first = PickOne(places), &other = PickOne(places);
        name = first.name;
        switch (Roll(6)) {
            case 0: {
                name += ", the back key between";
                const int before = Roll(kRapidFrames);
                return {{InputStep::TAP, first.position},
                        {InputStep::BACK_KEY, {}, {}, before},
                        {InputStep::TAP, first.position, {}, Roll(kRapidFrames - before)}};
            }
            case 1:
                name += ", then " + other.name;
                return {{InputStep::TAP, first.position}, {InputStep::TAP, other.position, {}, Roll(kRapidFrames)}};
            case 2:
                name += ", dragged to " + other.name;
                return {{InputStep::DRAG, first.position, other.position}};
            case 3: {
                name += ", thrown";
                const Vec2 way = Roll(2) ? Vec2{0, -200} : Vec2{-200, 0};
                return {{InputStep::THROW, first.position, first.position + way},
                        {InputStep::TAP, first.position, {}, Roll(kRapidFrames)}};
            }
            case 4:
                name += ", with another finger on " + other.name;
                return {{InputStep::TAP, first.position}, {InputStep::TAP, other.position, {}, kSecondFinger}};
            default: {
                name += ", drummed";
                InputSequence drum{{InputStep::TAP, first.position, {}}};
                for (int taps = 1 + Roll(4), left = kRapidTapFrames; taps > 0 && left > 0; --taps) {
                    drum.push_back({InputStep::TAP, first.position, {}, Roll(std::min(kRapidFrames, left))});
                    left -= drum.back().pause + 1;  // the tap itself takes a frame
                }
                return drum;
            }
        }
    }
    // Returns all saved games that a patient player can reach, who waits after each step and may leave steps out.
    std::set<std::string> PatientOutcomes(const InputSequence& inputs) {
        std::set<std::string> all;
        std::set<std::vector<size_t>> known;
        for (unsigned chosen = 0; chosen < 1u << inputs.size(); ++chosen) {
            std::vector<size_t> steps;
            for (size_t i = 0; i < inputs.size(); ++i)
                if (chosen >> i & 1) steps.push_back(i);
            // taps at the same place are equal, so only their number counts
            std::vector<size_t> kinds = steps;
            for (size_t& step : kinds)
                step = size_t(std::ranges::find_if(inputs,
                                                   [&](const InputStep& one) {
                                                       return one.kind == inputs[step].kind &&
                                                              one.position == inputs[step].position;
                                                   }) -
                              inputs.begin());
            if (!known.insert(kinds).second) continue;
            ResetToStart();
            if (DescribeState() != m_initialState) return {};
            const auto lookAt = [&](const InputStep& step) {
                return DescribeTarget(step.position, step.position != inputs[0].position);
            };
            std::vector<std::string> looks;
            for (const InputStep& step : inputs) looks.push_back(lookAt(step));
            bool isSeen = true;
            for (const size_t step : steps) {
                isSeen &= inputs[step].kind != InputStep::TAP || lookAt(inputs[step]) == looks[step];
                if (!isSeen) break;
                Perform(inputs[step]), RunFrames(kNoticeFrames);
            }
            if (isSeen) WaitForSlowest(inputs), all.insert(ReadSavedGame());
        }
        return all;
    }
    void TryRapidInputs(const std::vector<ButtonPosition>& places) {
        std::string name;
        const InputSequence inputs = MakeRapidInputs(places, name);
        const bool isTwice =
            inputs.size() > 1 && inputs[0].kind == InputStep::TAP && inputs[0].position == inputs.back().position;
        if (isTwice &&
            std::ranges::any_of(kExceptions, [&](const auto& one) { return name.find(one.first) != name.npos; }))
            return;
        ResetToStart();
        if (DescribeState() != m_initialState) return;
        if (inputs.back().pause == kSecondFinger) TapWithTwoFingers(inputs[0].position, inputs[1].position);
        else
            for (const InputStep& step : inputs) RunFrames(step.pause), Perform(step);
        WaitForSlowest(inputs);
        const std::string owned = ReadSavedGame();
        const std::set<std::string> patient = PatientOutcomes(inputs);
        if (patient.empty() || patient.contains(owned)) return;
        std::string nearest;
        size_t most = 0;
        for (const std::string& one : patient) {
            const size_t same = size_t(std::ranges::mismatch(one, owned).in1 - one.begin());
            if (same >= most) most = same, nearest = one;
        }
        const size_t from = most - std::min(most, size_t(80));
        ADD_FAILURE() << m_description << ": " << name << "\n"
                      << owned.substr(from, 160) << "\ninstead of\n"
                      << nearest.substr(from, 160);
    }

    std::mt19937 m_random;
    TouchSimulator m_touches{[this](float seconds) { RunFrames(int(std::lround(seconds / kFrame))); }};
    DateTime m_now;
    int m_frameCount = 0, m_startFrame = 0;
    std::string m_language, m_description, m_initialState;
    Vec2 m_screenSize;
    std::string m_firstScreen;  // opened before the taps; empty for the map alone
    const std::vector<std::string> m_screens = AllScreens();
    std::vector<Vec2> m_tapPath;
    GameSnapshot m_initialGame;
};

}  // namespace

TEST_F(RandomPresses, CauseOnlyWhatAPatientPlayerCouldReach) {
    RunRandomSeeds(3, [this](unsigned seed) { RunSeed(seed); });
}
