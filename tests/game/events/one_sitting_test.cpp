#include "base/badges.h"
#include "base/chance.h"
#include "base/start_step.h"
#include "base/timer.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "calendar_year.h"
#include "features/offers/deed_offers.h"
#include "features/offers/one_time_offers.h"
#include "player/saving/version_check.h"
#include "screens/remembered.h"

using namespace std::chrono;
using nlohmann::json;

// The same weeks, lived in different ways. Whoever leaves the game open has and is offered the same at each moment as
// whoever closes it every few hours.
class OneSitting : public CalendarYear, public testing::WithParamInterface<int> {
protected:
    enum Life { OPEN, ASLEEP, CLOSED };  // asleep: the device, in the evening and at night

    OneSitting() {
        ScreenStack::Instance();
        game.Frame(0.1f);
        GameClock::synced.Clear();  // nobody hears of it when the time is changed here
    }

    // An hour that he spends somewhere else, but for a battle or a look at all that he can take.
    json Hour(Life life, int hour) {
        SetClock(m_now += 1h);
        const bool isNight = floor<hours>(m_now).time_since_epoch() % 24h > 18h;
        if (isNight && life == ASLEEP) return {};
        if (isNight || life != ASLEEP) game.world.clock.realNow += 3600;
        else Timer::Woke.RaiseGuarded();
        if (hour % 24 == 0) Announce();
        Wait();
        if (life == CLOSED && hour % 5 == 0) StartAgain();
        Chance::Seed(uint64_t(hour));
        if (!isNight && hour % 11 == 0) Fight();
        if (!isNight && hour % 13 == 0) TakeAll(hour);
        Wait();
        return State();
    }
    std::vector<json> Live(Life life) {
        SetClock(m_now = Day(2027y / 1 / 1) + days(GetParam()) + 10h + 7min + 100ms);
        pressed = 0;
        Chance::Seed(1);
        PlayerProfile::Instance().ClearData();
        for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->star = 3;
        StartAgain();
        std::vector<json> states;
        for (int hour = 1; hour < 24 * kDays; ++hour) states.push_back(Hour(life, hour));
        EXPECT_GT(pressed, 20 * kDays);
        return states;
    }
    static void Compare(const std::vector<json>& life, const std::vector<json>& closed) {
        std::set<std::string> told;
        for (size_t hour = 0; hour < life.size(); ++hour) {
            if (life[hour].is_null()) continue;
            for (const json& step : json::diff(life[hour], closed[hour])) {
                const std::string place = step.at("path");
                if (told.insert(place).second)
                    ADD_FAILURE() << "after " << hour + 1 << " hours " << place << " is "
                                  << life[hour].value(json::json_pointer(place), json())
                                  << ", and for others: " << step;
            }
        }
    }

private:
    static constexpr int kDays = 24;

    static void SetClock(DateTime time) {
        GameClock::Reset();
        GameClock::Instance().Setup(time, true);
    }
    void Wait() {
        for (int i = 0; i < 4; ++i) game.Frame(0.3f);
    }
    // What runs or comes next. It need not begin at midnight.
    void Announce() {
        std::map<int, json> byType;
        for (const Event& event : events)
            for (const int type : event.types) {
                const auto begin = event.begin + 5h + 20min, end = event.end + 5h + 20min;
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
        EventList::Read(list.dump());
    }
    void StartAgain() {
        saver->CheckAndSaveData();
        PlayerProfile::Forget(), VersionCheck::Reset();
        OneTimeOffers::isNew = false, DeedOffers::newest.reset();
        Remembered::forget.Raise(), HubHooks::isLedOn = false;
        EventList::Read("[]");
        SetClock(m_now);
        StartStep::RunAll();
        Announce();
        ScreenStack::Instance().OpenMain("WorldMap");
        Wait();
        GoBack();
    }
    void GoBack() {
        while (ScreenStack::Instance().Front()->GetNode().name != "WorldMap") {
            ScreenStack::Instance().Close(true);
            Wait();
        }
    }

    static void Fight() {
        Battle::Now().setup.mode = GameMode::CAMPAIGN;
        BattleNews::StartGame.Raise();
        BattleNews::CompleteMap.Raise(0, 3);
        BattleNews::FinishGame.Raise(true);
    }
    void TakeAll(int hour) {
        std::vector<Place> places = CalendarYear::Live();
        for (const char* scene :
             {"DailyCheckInScene", "QuestScene", "CrystalMinePopUp", "DailyFortune", "MonthlyCardsScene", "ShopScene"})
            places.push_back({"", scene, false});
        uint64_t seed = uint64_t(hour) * 1000;
        for (const Place& place : places) {
            if (!Open(place)) continue;
            LookAtTabs([&](size_t) {
                for (const Ref<Button>& button : ButtonsOf(place.scene, {"Claim", "Day_", "Take", "Exchange_", "Buy",
                                                                         "Light", "Spin", "Collect", "Upgrade"})) {
                    if (!CanPress(button)) continue;
                    SetClock(m_now);
                    Chance::Seed(++seed);
                    button->Click();
                    ++pressed;
                    if (!Return(place.scene)) return false;
                }
                return true;
            });
        }
        GoBack();
        SetClock(m_now);  // however long it took
    }

    // All that he owns and all that is offered to him, but for what each start of the program changes.
    json State() {
        json state = json::parse(PlayerProfile::Instance().GetDataCloud());
        saver->CheckAndSaveData();
        for (const std::string& key : Settings::Get().KeysFrom("")) {
            const json section = json::parse(Settings::Get().GetString(key), nullptr, false);
            if (section.is_object() && !key.starts_with("good/")) state["stored"][key] = section;
        }
        for (const auto place : {HubHooks::ROOMS, HubHooks::LEFT, HubHooks::RIGHT})
            state["buttons"].push_back(HubHooks::Buttons(place));
        for (int type = 0; type < int(BadgeType::None); ++type)
            if (BadgeType(type) != BadgeType::Vip)  // a new level is news until the next start
                state["badges"][WriteText(BadgeType(type))] = Badges::Count(BadgeType(type));
        state.erase("11");  // when and where it was saved
        state["stored"]["analytics_data"].erase("12"), state["stored"].erase("assetsory_data");
        json& runes = state["0"]["0"]["4"];  // lie in their places after a start
        for (json& rune : runes) rune.erase("5");
        std::sort(runes.begin(), runes.end());
        state["0"].erase("01");  // skins that everybody has
        ForgetEmpty(state);
        return WithoutSeconds(state.dump());
    }
    // A busy machine takes its time between two steps of a player.
    static json WithoutSeconds(const std::string& text) {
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
    // A quest that somebody has looked at has a record, though nothing stands in it.
    static void ForgetEmpty(json& part) {
        if (part.is_object())
            for (auto one = part.begin(); one != part.end();) {
                const bool isQuest = one->is_object() && one->contains("nr");
                const bool isEmpty = isQuest && one->at("c") == 0 && one->at("r") == 0 && one->at("nr") == 0;
                one = isEmpty ? part.erase(one) : std::next(one);
            }
        if (part.is_structured())
            for (json& one : part) ForgetEmpty(one);
    }

    DateTime m_now;
    int pressed = 0;
};

TEST_P(OneSitting, IsLikeManyRestarts) {
    const auto closed = Live(CLOSED);
    {
        SCOPED_TRACE("the game was left open");
        Compare(Live(OPEN), closed);
    }
    SCOPED_TRACE("the device slept at night");
    Compare(Live(ASLEEP), closed);
}

// Hearts and runes until March, a summer's pass, Midwinter and New Year.
INSTANTIATE_TEST_SUITE_P(From, OneSitting, testing::Values(38, 180, 341));
