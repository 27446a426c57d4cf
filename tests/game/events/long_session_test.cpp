#include "../all_screens.h"
#include "../looks/sample_player.h"
#include "../random_seeds.h"
#include "base/badges.h"
#include "base/random.h"
#include "base/start_step.h"
#include "base/timer.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "calendar_year.h"
#include "features/sales/night_market/black_market_data.h"
#include "player/saving/version_check.h"
#include "screens/remembered_index.h"

#include <random>

using namespace std::chrono;
using nlohmann::json;

// Plays the same weeks in different ways. At each moment a player who leaves the game open must own and be offered the
// same as a player who closes the game every few hours.
class SessionComparison : public CalendarYear {
protected:
    enum SessionStyle { OPEN, ASLEEP, CLOSED };  // ASLEEP: the device sleeps in the evening and at night

    SessionComparison() {
        ScreenStack::Instance();
        game.RunFrame(0.1f);
        GameClock::synced.Clear();  // the test sets the time without running the game's handlers
    }

    // Lets an hour pass. In some hours the player wins a battle, or collects everything that can be collected.
    json PlayHour(SessionStyle style, int hour) {
        SetClock(m_now += 1h);
        const bool isNight = floor<hours>(m_now).time_since_epoch() % 24h > 18h;
        if (isNight && style == ASLEEP) return {};
        if (isNight || style != ASLEEP) game.world.clock.realNow += 3600;
        else Timer::Resumed.RaiseGuarded();
        if (hour % 24 == 0) AnnounceEvents();
        RunFrames();
        if (style == CLOSED && hour % 5 == 0) RestartGame();
        Random::Seed(uint64_t(hour));
        if (!isNight && hour % 11 == 0) FinishBattle();
        if (!isNight && hour % 13 == 0) ClaimAll(hour);
        RunFrames();
        return ReadState();
    }
    // Starts with a player who has won this many maps.
    void StartPlayer(DateTime time, int maps) {
        ReturnToMap();
        SetClock(m_now = time);
        m_presses = 0;
        Random::Seed(1);
        for (const std::string& left : settings.KeysWithPrefix("left/")) settings.Delete(left);
        PlayerProfile::Instance().ClearData();
        settings.SetLong("device_number", 1);  // else random, and part of the numbers of paid orders
        for (int map = 0; map < maps; ++map) Profile<Progress>().GetMap(map)->stars = 3;
        Profile<TutorialData>().SetLastMapStoryShown(true);  // the closing story
        Profile<Progress>().SetSideMapAnimationShown(1);     // else shown when the map is next opened
        Profile<Progress>().SaveSoon(), Profile<TutorialData>().SaveSoon();
        Profile<BlackMarketData>().MarkShown();  // else the market may open by itself and draw its goods
        RestartGame();
    }
    std::vector<json> PlaySession(SessionStyle style, int day) {
        StartPlayer(Day(2027y / 1 / 1) + days(day) + 10h + 7min + 100ms, 40);
        m_now += 30s;  // so that no offer ends at the very moment of a visit, on slow machines either
        std::vector<json> states;
        for (int hour = 1; hour < 24 * kDays; ++hour) states.push_back(PlayHour(style, hour));
        EXPECT_GT(m_presses, 10 * kDays);
        return states;
    }
    // The mine's half-hour offer starts when the player sees what was mined at night, so its times may differ.
    static std::vector<json> WithoutMineRush(std::vector<json> states) {
        for (json& state : states) {
            if (state.is_null()) continue;
            for (json* offers : {&state["10"], &state["stored"]["trigger_event_data"]}) (*offers)["01"].erase("00");
            for (json& buttons : state["buttons"]) std::erase(buttons.get_ref<json::array_t&>(), "WorldMap/MineRush");
        }
        return states;
    }
    static void ExpectSameStates(const std::vector<json>& states, const std::vector<json>& closed) {
        std::set<std::string> reported;
        for (size_t hour = 0; hour < states.size(); ++hour) {
            if (states[hour].is_null()) continue;
            for (const json& step : json::diff(states[hour], closed[hour])) {
                const std::string place = step.at("path");
                if (reported.insert(place).second)
                    ADD_FAILURE() << "after " << hour + 1 << " hours " << place << " is "
                                  << states[hour].value(json::json_pointer(place), json())
                                  << ", but after restarts: " << step;
            }
        }
    }

    // One step of a random scenario. Two players take the same steps; one of them restarts the game in between.
    struct Step {
        enum ActionKind { REST, FIGHT, TAKE, LOOK, BEGIN_BATTLE, END_BATTLE };
        minutes waitTime{};
        bool isAway = false;    // during the wait the device sleeps, or the game is closed
        bool isClosed = false;  // the player who restarts does so after this wait
        ActionKind action = REST;
        unsigned seed = 0;
    };
    struct Scenario {
        DateTime begin;
        int maps = 0, vipPoints = 0;
        std::vector<Event> events;
        std::vector<Step> steps;
    };
    Scenario MakeScenario(unsigned seed) const;
    std::vector<json> PlaySession(const Scenario& scenario, bool isClosed);
    static void ExpectSameUntilFirstDifference(const Scenario& scenario, const std::vector<json>& open,
                                               const std::vector<json>& closed);

private:
    static constexpr int kDays = 24;
    // Parts of the state that may differ after a restart.
    static constexpr const char* kChangedByRestart[] = {
        "/11",    // when and where it was saved
        "/0/01",  // skins that every player has
        "/mo/2",
        "/stored/money/2",  // whether the first keys were given; stored at the next start
        "/sh/019/isOpenScene",
        "/stored/shop_data/019/isOpenScene",  // whether an offer has opened by itself, which happens once per start
        "/10/01/00/isOpenScene",
        "/stored/trigger_event_data/01/00/isOpenScene",
        "/stored/analytics_data/05",
        "/stored/analytics_data/12",  // this and 05 count starts
        "/stored/assetsory_data",     // also part of the cloud copy, which is compared
    };

    static void SetClock(DateTime time) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(time, true);
    }
    // The gifts of a new day are drawn with the same seed at whatever hour the player comes.
    void RunFrames() {
        Random::Seed(uint64_t(GameClock::Instance().NowInDays()));
        for (int i = 0; i < 4; ++i) game.RunFrame(0.3f);
    }
    // Announces the current or next run of each event. Runs need not begin at midnight.
    void AnnounceEvents() {
        std::map<int, json> byType;
        for (const Event& event : events)
            for (const int type : event.types) {
                const auto begin = event.begin + m_eventStartTime, end = event.end + m_eventStartTime;
                if (end <= m_now || byType.contains(type)) continue;
                byType[type] = {{"0", std::to_string(event.begin.time_since_epoch().count())},
                                {"1", type},
                                {"2", event.name},
                                {"3", event.data},
                                {"4", begin.time_since_epoch() / 1s},
                                {"5", end.time_since_epoch() / 1s}};
            }
        auto list = json::array();
        for (const auto& [type, event] : byType) list.push_back(event);
        EventSchedule::ReplaceWith(list.dump());
    }
    void RestartGame() {
        saver->SaveMarked();
        PlayerProfile::Unload(), VersionCheck::Reset();
        RememberedIndex::forgetAll.Raise(), HubHooks::areDailyPopupsBlocked = false;
        EventSchedule::ReplaceWith("[]");
        SetClock(m_now);
        StartStep::RunAll();
        AnnounceEvents();
        ScreenStack::Instance().OpenMain("WorldMap");
        RunFrames();
        ReturnToMap();
    }
    void ReturnToMap() {
        for (int i = 0; i < 20 && ScreenStack::Instance().Front()->GetNode().name != "WorldMap"; ++i) {
            if (ScreenStack::Instance().Front()->GetNode().name == ScreenStack::Instance().MainScreenName())
                ScreenStack::Instance().OpenMain("WorldMap");
            else ScreenStack::Instance().Close(true);
            RunFrames();
        }
    }
    static bool IsInBattle() { return ScreenStack::Instance().MainScreenName() == "GamePlay"; }
    void Perform(const Step& step);

    static void FinishBattle() {
        Battle::Current().setup.mode = GameMode::CAMPAIGN;
        BattleEvents::StartGame.Raise();
        BattleEvents::CompleteMap.Raise(0, 3);
        BattleEvents::FinishGame.Raise(true);
    }
    void ClaimAll(int hour) {
        std::vector<EventScreen> places = CalendarYear::EventScreens();
        for (const char* scene :
             {"DailyCheckInScene", "QuestScene", "CrystalMinePopUp", "DailyFortune", "MonthlyCardsScene", "ShopScene"})
            places.push_back({"", scene, false});
        uint64_t seed = uint64_t(hour) * 1000;
        for (const EventScreen& place : places) {
            if (!Open(place)) continue;
            ForEachTab([&](size_t) {
                for (const Ref<Button>& button : FindButtons(place.scene, {"Claim", "Day_", "Take", "Exchange_", "Buy",
                                                                           "Light", "Spin", "Collect", "Upgrade"})) {
                    if (!CanPress(button)) continue;
                    SetClock(m_now);
                    Random::Seed(++seed);
                    button->Click();
                    ++m_presses;
                    if (!ReturnToScene(place.scene)) return false;
                }
                return true;
            });
        }
        ReturnToMap();
        SetClock(m_now);  // as if no time had passed
    }

    // Everything that the player owns and is offered, except what each start of the program changes.
    json ReadState() {
        json state = json::parse(PlayerProfile::Instance().MakeCloudCopy());
        saver->SaveMarked();
        for (const std::string& key : LocalStorage::Get().KeysWithPrefix("")) {
            const json section = json::parse(LocalStorage::Get().GetString(key), nullptr, false);
            if (section.is_object() && !key.starts_with("good/")) state["stored"][key] = section;
        }
        for (const auto place : {HubHooks::BOTTOM, HubHooks::LEFT, HubHooks::RIGHT})
            state["buttons"].push_back(HubHooks::Buttons(place));
        for (int type = 0; type < int(BadgeType::None); ++type)
            // Marks that depend on starts: a new VIP level is news until the next one, an event until its page opens.
            if (BadgeType(type) != BadgeType::Vip && BadgeType(type) != BadgeType::Event)
                state["badges"][WriteText(BadgeType(type))] = Badges::Count(BadgeType(type));
        for (const char* place : kChangedByRestart) {
            const json::json_pointer pointer(place);
            if (state.contains(pointer)) state.at(pointer.parent_pointer()).erase(pointer.back());
        }
        // Each start shows the map again, where one random offer a day opens by itself.
        json& notes = state["notes"];
        for (const char* prefix : {"opened_by_itself/", "unasked_offer", "Opened FirstIapBundle"})
            for (auto note = notes.begin(); note != notes.end();)
                note = note.key().starts_with(prefix) ? notes.erase(note) : std::next(note);
        json& runes = state["0"]["0"]["4"];                         // a start sorts them
        for (json& rune : runes) rune.erase("5"), rune.erase("6");  // and clears the marks of new runes
        std::sort(runes.begin(), runes.end());
        for (json* day : {&state["da"], &state["stored"]["daily_data"]}) {  // may be null or zeros
            json& videos = (*day)["0"]["1"];
            if (std::ranges::all_of(videos, [](const json& count) { return count == 0; })) videos = nullptr;
        }
        RemoveEmptyRecords(state);
        return RoundTimes(state.dump());
    }
    // Rounds all times to minutes, since a busy machine takes time between two steps.
    static json RoundTimes(const std::string& text) {
        std::string rounded;
        for (size_t i = 0; i < text.size(); ++i) {
            const size_t end = std::min(text.find_first_not_of("0123456789", i), text.size());
            std::string number = text.substr(i, end - i);
            if (number.size() == 10) number = std::to_string(std::stoll(number) / 60 * 60);
            if (number.size() == 14) number.replace(12, 2, "00");  // a date of older saves
            rounded += number;
            if (end < text.size()) rounded += text[end];
            i = end;
        }
        return json::parse(rounded);
    }
    // Looking at a quest creates a record for it, which may be empty. Removes those records.
    static void RemoveEmptyRecords(json& part) {
        if (part.is_object()) part.erase("seen");
        if (part.is_object())
            for (auto one = part.begin(); one != part.end();) {
                const bool isQuest = one->is_object() && one->contains("nr");
                const bool isEmpty = isQuest && one->at("c") == 0 && one->at("r") == 0 && one->at("nr") == 0;
                one = isEmpty ? part.erase(one) : std::next(one);
            }
        if (part.is_structured())
            for (json& one : part) RemoveEmptyRecords(one);
    }

    DateTime m_now;
    minutes m_eventStartTime = 5h + 20min;  // time of day at which events begin
    int m_presses = 0;
};

// ---- Random scenarios

SessionComparison::Scenario SessionComparison::MakeScenario(unsigned seed) const {
    std::mt19937 random(seed);
    const auto upTo = [&](int most) { return int(random() % unsigned(most + 1)); };
    Scenario scenario;
    scenario.begin = Day(2027y / 1 / 1) + days(upTo(364)) + minutes(upTo(24 * 60 - 1)) + 100ms;
    scenario.maps = std::array{40, 40, 25, 12, 5, 1}[random() % 6];
    scenario.vipPoints = std::array{0, 0, 100, 2500}[random() % 4];
    // Any event may take place, be short, and repeat at once.
    std::set<std::string> names;
    for (const Event& event : events) {
        if (!names.insert(event.name).second || upTo(2) > 0) continue;
        Day begin = floor<days>(scenario.begin) + days(upTo(8) - 5);
        for (int run = 0; run < 3; ++run) {
            const Day end = begin + days(1 + upTo(int((event.end - event.begin).count() < 28 ? 9 : 27)));
            scenario.events.push_back({event.name, event.types, begin, end, event.data});
            begin = end + days(upTo(2));
        }
    }
    constexpr int kSteps = 160;
    bool isInBattle = false;
    for (int i = 0; i < kSteps; ++i) {
        Step& step = scenario.steps.emplace_back();
        step.isAway = upTo(9) == 0;
        step.waitTime = minutes(step.isAway ? upTo(60 * 60) : upTo(100));
        step.isClosed = upTo(3) == 0;
        step.seed = unsigned(random());
        const int choice = upTo(11);
        if (isInBattle) step.action = choice < 5 ? Step::END_BATTLE : Step::REST;
        else
            step.action = std::array{
                Step::REST, Step::REST, Step::REST, Step::REST, Step::FIGHT, Step::FIGHT,
                Step::TAKE, Step::TAKE, Step::LOOK, Step::LOOK, Step::LOOK,  Step::BEGIN_BATTLE}[size_t(choice)];
        if (step.action == Step::BEGIN_BATTLE) isInBattle = true;
        if (step.action == Step::END_BATTLE) isInBattle = false;
    }
    return scenario;
}

void SessionComparison::Perform(const Step& step) {
    Random::Seed(step.seed);
    RememberedIndex::forgetAll.Raise();  // a restarted game opens at the first tabs, too
    if (step.action == Step::REST) return;
    if (step.action == Step::END_BATTLE) {
        Battle::Decided.Raise(step.seed % 4 > 0);
        for (int i = 0; i < 5; ++i) RunFrames();
    }
    ReturnToMap();
    if (step.action == Step::FIGHT) FinishBattle();
    if (step.action == Step::TAKE) ClaimAll(int(step.seed % 1000000));
    if (step.action == Step::LOOK) {
        static const std::vector<std::string> screens = AllScreens();
        const ScreenTarget screen = SampleTarget(screens[step.seed % screens.size()]);
        // The Night Market draws new goods whenever it opens.
        if (!screen.passData && screen.name != "BlackMarketScene") ScreenStack::Instance().AddScreen(screen);
    }
    if (step.action == Step::BEGIN_BATTLE) {
        ScreenStack::Instance().OpenMain(BattleSetup{.mapId = int(step.seed % 5), .heroes = {0}});
        for (int i = 0; i < 600 && !(IsInBattle() && Battle::Current().isLoaded); ++i) game.RunFrame(0.1f);
    }
}

std::vector<json> SessionComparison::PlaySession(const Scenario& scenario, bool isClosed) {
    events = scenario.events, m_eventStartTime = minutes(scenario.steps[0].seed % (24 * 60));
    StartPlayer(scenario.begin, scenario.maps);
    Profile<Money>().SetVipPoints(float(scenario.vipPoints)), Profile<Money>().SaveSoon();
    std::vector<json> states;
    for (const Step& step : scenario.steps) {
        SetClock(m_now += step.waitTime);
        if (step.isAway) Timer::Resumed.RaiseGuarded();
        else game.world.clock.realNow += duration<double>(step.waitTime).count();
        AnnounceEvents();
        RunFrames();
        // A restarted game shows the map, which begins the new day. The open game must go there, too.
        if ((step.isAway || step.isClosed) && !IsInBattle()) isClosed ? RestartGame() : ReturnToMap();
        Perform(step);
        RunFrames();
        states.push_back(ReadState());
    }
    return states;
}

// Reports only the first step with differences, since later ones may follow from it.
void SessionComparison::ExpectSameUntilFirstDifference(const Scenario& scenario, const std::vector<json>& open,
                                                       const std::vector<json>& closed) {
    for (size_t i = 0; i < open.size(); ++i) {
        const json steps = json::diff(open[i], closed[i]);
        if (steps.empty()) continue;
        for (const json& step : steps)
            ADD_FAILURE() << "after step " << i << " (" << scenario.steps[i].action << ") " << step.at("path") << " is "
                          << open[i].value(json::json_pointer(step.at("path")), json())
                          << ", but after restarts: " << step;
        return;
    }
}

TEST_F(SessionComparison, RandomRestartsLeadToTheSameState) {
    RunRandomSeeds(2, [this](unsigned seed) {
        const Scenario scenario = MakeScenario(seed);
        const auto all = events;
        const auto open = PlaySession(scenario, false);
        ExpectSameUntilFirstDifference(scenario, open, PlaySession(scenario, true));
        events = all;
    });
}

class LongSession : public SessionComparison, public testing::WithParamInterface<int> {};

TEST_P(LongSession, LeadsToTheSameStateAsManyRestarts) {
    const auto closed = PlaySession(CLOSED, GetParam());
    {
        SCOPED_TRACE("the game was left open");
        ExpectSameStates(PlaySession(OPEN, GetParam()), closed);
    }
    SCOPED_TRACE("the device slept at night");
    ExpectSameStates(WithoutMineRush(PlaySession(ASLEEP, GetParam())), WithoutMineRush(closed));
}

// Days of the year: before Hearts Day and Rune Week, before the summer's pass, before Midwinter and New Year.
INSTANTIATE_TEST_SUITE_P(From, LongSession, testing::Values(38, 180, 341));
