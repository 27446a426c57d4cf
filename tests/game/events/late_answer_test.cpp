#include "../looks/sample_player.h"
#include "../shop/goods.h"
#include "../shop/manual_store.h"
#include "base/random.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/battle_rewards.h"
#include "features/quests/quest_lists.h"
#include "features/quests/quest_set.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/player_dialogs.h"
#include "player/shop/purchases.h"

// The server's time and its events arrive at any moment after the start, or only when the game starts again. What the
// player pays for and earns must not depend on it. All events of the calendar run at once.
class LateAnswer : public ShopPurchases {
protected:
    // What happens in a session, a letter each.
    enum Step : char {
        TIME = 'T',    // the server sends its time
        EVENTS = 'E',  // the server sends its events
        LOAD = 'L',
        PAY = 'P',  // the store confirms all payments
        MAP = 'M',  // opens the world map, which delivers gifts
        BATTLE = 'B',
        RESTART = 'R'
    };
    // In days, until the first session. On the last of these days, all events take place again.
    enum Later { SAME_DAY = 0, NEXT_DAY = 1, ALL_OVER = 20, NEXT_RUN = 40 };
    // Some things begin anew exactly a day after a visit. Just then, a slow computer would see another day than a fast
    // one.
    static constexpr std::chrono::hours LATER_THAT_DAY{1};

    LateAnswer() {
        PaymentService::current = std::make_unique<ManualStore>();
        PlayerDialogs::current = &m_player;
        Engine::onError = [](const std::string& text) { errors.push_back(text); };
        errors.clear();
        PlayTwoDays();
        m_start = GameSnapshot::Capture();
        Play("TELPMB", SAME_DAY);  // from now on, nobody waits for the orders
    }
    ~LateAnswer() override { PlayerDialogs::current = m_screens, Engine::onError = nullptr, GameClock::Reset(); }
    static ManualStore& Store() { return static_cast<ManualStore&>(*PaymentService::current); }

    // The player completes half of the quests on each day, claims nothing and orders everything that is sold for money.
    void PlayTwoDays() {
        StartStep::RunAll();
        Do(TIME);
        EnrichPlayer();
        AnnounceAllEvents();
        for (const ScheduledEvent& event : EventSchedule::All())
            m_events.push_back(
                {{"0", event.id}, {"1", event.type}, {"3", event.data}, {"4", event.start}, {"5", event.end}});
        CompleteQuests();
        m_now += std::chrono::days(1) + LATER_THAT_DAY;
        for (const char step : {RESTART, TIME, EVENTS, LOAD}) Do(step);
        HubHooks::RefreshAll();
        for (const Row& row : AllGoods())
            if (row->IsSoldForMoney() && Purchases::CanBuy(*row)) Purchases::Buy(row, [](bool, const Gifts&) {});
        CompleteQuests();
        Profile<UnclaimedGifts>().Deliver();
        for (const auto& [token, isRunning] : UnclaimedGifts::ExpiringItem::All())
            Profile<UnclaimedGifts>().Add({BaseItem(0, 1, int(token)).Clone()});
    }
    static void CompleteQuests() {
        for (const QuestSet* set : QuestSet::All())
            for (size_t i = 0; i < set->Quests().size() && set != &QuestLists::Get(QuestLists::LASTING); i += 2)
                set->Quests()[i]->SetCount(set->Quests()[i]->RequiredCount());
    }

    void Do(char step) {
        switch (step) {
            case TIME:
                GameClock::Instance().SetServerTime(m_now, true);
                break;
            case EVENTS:
                EventSchedule::ReplaceWith(Announced().dump());
                break;
            case LOAD:
                for (const StartStep& start : StartStep::All())
                    if (start.name != "tables") start.run();
                break;
            case PAY:
                for (const std::string& order : std::vector(Store().orders)) Store().ConfirmPayment(order);
                break;
            case MAP:
                HubHooks::RefreshAll();
                Profile<UnclaimedGifts>().Deliver();
                break;
            case BATTLE:
                WinBattle();
                break;
            case RESTART:
                saver->SaveMarked();
                PlayerProfile::Unload();
                GameClock::Reset(), EventSchedule::Reset();
                HubHooks::hasRefreshedAll = false;
        }
        if (HubHooks::hasRefreshedAll) HubHooks::RefreshAll();  // as the open map does at any news
    }
    json Announced() const {
        json events = m_events;
        for (json& event : events)
            if (m_later == NEXT_RUN) {
                event["0"] = "next run";
                for (const char* end : {"4", "5"})
                    event[end] = event[end].get<int64_t>() + NEXT_RUN * GameClock::DAY_SECONDS;
            }
        return events;
    }
    static void WinBattle() {
        Battle::Current().setup.mode = GameMode::CAMPAIGN;
        BattleResult battle;
        battle.isVictory = true, battle.mapId = 30, battle.stars = 3;
        BattleEvents::StartGame.Raise();
        BattleEvents::CompleteMap.Raise(battle.mapId, battle.stars);
        BattleEvents::FinishGame.Raise(true);
        BattleRewards::BeforeGrant.Raise(battle);
    }

    // A busy computer needs some seconds for a session.
    static void RoundTimes(json& saved) {
        constexpr int64_t kFirstTime = 1'700'000'000, kMinute = 60;
        const auto round = [](int64_t time) { return time > kFirstTime ? time / kMinute * kMinute : time; };
        if (saved.is_structured())
            for (json& member : saved) RoundTimes(member);
        else if (saved.is_number_integer()) saved = round(saved.get<int64_t>());
        if (!saved.is_object()) return;
        const json members = saved;
        for (const auto& [key, member] : members.items())  // some times are keys
            if (const int64_t time = std::atoll(key.c_str()); round(time) != time)
                saved.erase(key), saved[std::to_string(round(time))] = member;
    }
    // Returns the player's profile after these steps.
    json Play(const std::string& steps, Later later) {
        m_start.Restore();
        Do(RESTART);
        const DateTime today = m_now;
        m_now += std::chrono::days(later) + LATER_THAT_DAY, m_later = later;
        GameClock::deviceOffset = floor<std::chrono::milliseconds>(m_now - std::chrono::system_clock::now());
        Random::Seed(1);
        for (const char step : steps) Do(step);
        for (int visit = 0; visit < 2; ++visit) Do(MAP);
        m_now = today;
        json profile = json::parse(PlayerProfile::Instance().MakeCloudCopy());
        RoundTimes(profile);
        profile["da"].erase("d");  // a time as text, which is also there as a number
        // Runes, power items and the night market's stock are drawn at random.
        profile["0"]["0"]["4"] = profile["0"]["0"]["4"].size();
        int items = 0;
        for (const json& item : profile["i"]["it"]) items += item["q"].get<int>();
        profile["i"]["it"] = items, profile["bm"].erase("12");
        profile["cu"].erase("ei"), profile.erase("11");  // other random numbers
        profile["sh"].erase("018");                      // days since the last payment
        profile.erase("10");                             // offers for sale open only while the time is known
        return profile;
    }
    void ExpectSame(const std::string& steps, const std::string& inTime, Later later) {
        SCOPED_TRACE(steps + " after " + std::to_string(later) + " days");
        json& expected = m_expected[{inTime, later}];
        if (expected.empty()) expected = Play(inTime, later);
        for (const json& change : json::diff(expected, Play(steps, later))) {
            const json::json_pointer place(change["path"].get<std::string>());
            ADD_FAILURE() << place << " is " << change.value("value", json()) << " instead of "
                          << (expected.contains(place) ? expected[place] : json());
        }
    }

    struct FirstItemChooser : PlayerDialogs {
        void ChooseItems(const ItemChoice& data) override {
            data.onChosen(Gifts(size_t(data.count), data.items.at(0)));
        }
    } m_player;
    PlayerDialogs* const m_screens = PlayerDialogs::current;
    DateTime m_now = GameClock::DeviceNow();
    Later m_later = SAME_DAY;
    json m_events = json::array();
    GameSnapshot m_start;
    std::map<std::pair<std::string, Later>, json> m_expected;  // profiles, by the steps that led to them
    static inline std::vector<std::string> errors;
};

TEST_F(LateAnswer, CostsThePlayerNothing) {
    EXPECT_GT(Store().orders.size(), 100u);
    const auto answerAt = [this](size_t place, const std::string& session, Later later) {
        const std::string before = session.substr(0, place), after = session.substr(place);
        ExpectSame(before + "TE" + after, "TE" + session, later);
        ExpectSame("T" + before + "E" + after, "TE" + session, later);
    };
    for (size_t place = 1; place <= 4; ++place)
        for (const char* session : {"LPMB", "LMPB"}) answerAt(place, session, SAME_DAY);
    // Only the server can begin a new day or event. A battle before that counts for the old one.
    for (const Later later : {NEXT_DAY, ALL_OVER, NEXT_RUN})
        for (size_t place = 1; place <= 3; ++place) answerAt(place, "LPMB", later);
    for (const Later later : {SAME_DAY, NEXT_DAY, ALL_OVER, NEXT_RUN}) ExpectSame("LPMRTELMB", "TELPMRTELMB", later);
    ExpectSame("TELPMB", "TELMPB", SAME_DAY);
    EXPECT_EQ(errors, std::vector<std::string>());
}
