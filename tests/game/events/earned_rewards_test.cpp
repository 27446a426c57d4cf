#include "../game_snapshot.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/battle_rewards.h"
#include "calendar_year.h"
#include "features/quests/quest_lists.h"
#include "features/quests/quest_set.h"
#include "player/dust_and_ratings.h"
#include "player/heroes/hero_equipment.h"
#include "player/runes/rune_events.h"

// Two players come on every day of an event and do everything that it asks. On the last day one of them collects the
// rewards, the other does not. After the event both must own the same.
class EarnedRewards : public CalendarYear {
protected:
    static void CompleteAllQuests() {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (set != &QuestLists::Get(QuestLists::LASTING))
                    quest->SetCount(quest->RequiredCount() * std::max(quest->Row().limit, 1));
        for (int i = 0; i < 5; ++i) RuneEvents::Enhanced.Raise(RuneItem(), true);
    }
    // Presses all buttons with these names several times, since a reward can unlock the next.
    void PressAll(const EventScreen& place, std::initializer_list<const char*> names) {
        if (!Open(place)) return;
        ForEachTab([&](size_t) {
            for (int round = 0; round < 8; ++round)
                for (const Ref<Button>& button : FindButtons(place.scene, names)) {
                    if (!CanPress(button)) continue;
                    button->Click();
                    if (!ReturnToScene(place.scene)) return false;
                }
            return true;
        });
    }
    // Shows the world map after the event, with its popups.
    void ReturnToMap(Day day) {
        VisitMap(day, {});
        for (int i = 0; i < 3 && HubHooks::OpenNextPopup(); ++i)
            for (int frame = 0; frame < 20; ++frame) {
                game.RunFrame(0.25f);
                Screen* front = ScreenStack::Instance().Front();
                if (!ScreenStack::Instance().IsBusy() && front && front->GetNode().name != "MainMenu")
                    ScreenStack::Instance().Close();
            }
    }
    static void RestoreGame(const GameSnapshot& game) { game.Restore(), QuestSet::ReloadAll(); }
    // Runes and power items are drawn at random, so only their number is compared.
    static nlohmann::json DescribeOwned() {
        const auto all = nlohmann::json::parse(PlayerProfile::Instance().MakeCloudCopy());
        std::map<int, int> runes;
        for (const auto& rune : Profile<HeroEquipment>().Runes().FreeRunes()) ++runes[rune->star];
        int items = 0;
        for (const auto& item : all.at("i").at("it")) items += item.at("q").get<int>();
        const DustAndRatings::Dust& dust = Profile<DustAndRatings>().dust;
        return {{"money", all.at("mo")}, {"runes", runes}, {"items", items}, {"dust", {dust.silver, dust.gold}}};
    }
    // Returns everything that a victory brings if the battle begins ten minutes before midnight and takes `length`.
    nlohmann::json WinBeforeMidnight(const Event& event, Day day, std::chrono::minutes length) {
        using namespace std::chrono;
        VisitMap(day, {event});
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests()) quest->SetCount(quest->RequiredCount() - 1);
        SetTime(day, 23h + 50min);
        Battle::Current().setup.mode = GameMode::CAMPAIGN;
        BattleEvents::StartGame.Raise();
        SetTime(day, 23h + 50min + length);
        Random::Seed(1);
        BattleEvents::CompleteMap.Raise(30, 3);
        BattleEvents::FinishGame.Raise(true);
        BattleResult battle;
        battle.isVictory = true, battle.mapId = 30, battle.stars = 3;
        BattleRewards::BeforeGrant.Raise(battle);
        auto found = nlohmann::json::array();
        for (const auto& thing : battle.eventItems) found.push_back({thing->type, thing->id, thing->quantity});
        ReturnToMap(day + days(1));
        return {{"found", found}, {"owned", DescribeOwned()}};
    }
};

TEST_F(EarnedRewards, BattleRewardsComeEvenIfTheDayOrTheEventEndsFirst) {
    std::set<std::string> names, found;
    Profile<Money>().SaveSoon();
    const auto start = GameSnapshot::Capture();
    for (const Event& event : events) {
        if (event.begin < Day(std::chrono::year(2027) / 1 / 1) || !names.insert(event.name).second) continue;
        for (int last = 1; last <= 5 && event.end - std::chrono::days(last) >= event.begin; ++last) {
            SCOPED_TRACE(event.name + ", days before its end: " + std::to_string(last));
            RestoreGame(start);
            const auto inTime = WinBeforeMidnight(event, event.end - std::chrono::days(last), std::chrono::minutes(5));
            RestoreGame(start);
            EXPECT_EQ(inTime, WinBeforeMidnight(event, event.end - std::chrono::days(last), std::chrono::minutes(20)));
            if (!inTime["found"].empty()) found.insert(event.name);
        }
    }
    EXPECT_GE(found.size(), 5u) << "events with tokens for battles";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(EarnedRewards, UnclaimedEventRewardsAreDelivered) {
    std::set<std::string> names;
    int taken = 0;
    for (int map = 15; map < 40; ++map) Profile<Progress>().GetMap(map)->stars = 0;  // without the closing story
    Profile<Progress>().SaveSoon();
    const auto start = GameSnapshot::Capture();
    for (const Event& event : events) {
        if (event.begin < Day(std::chrono::year(2027) / 1 / 1) || !names.insert(event.name).second) continue;
        SCOPED_TRACE(event.name);
        RestoreGame(start);
        for (Day day = event.begin; day < event.end; day += std::chrono::days(1)) {
            VisitMap(day, {event});
            if (day == event.begin)
                for (const EventScreen& place : EventScreens()) PressAll(place, {"Buy"});
            CompleteAllQuests();
        }
        const auto lastDay = GameSnapshot::Capture();
        ReturnToMap(event.end);
        const auto left = DescribeOwned();
        RestoreGame(lastDay);
        VisitMap(event.end - std::chrono::days(1), {event});
        const auto before = DescribeOwned();
        for (int visit = 0; visit < 2; ++visit)  // twice, since quests unlock steps of a track
            for (const EventScreen& place : EventScreens()) PressAll(place, {"Claim", "Day_", "Take", "Light", "Spin"});
        taken += DescribeOwned() != before;
        ReturnToMap(event.end);
        EXPECT_EQ(left, DescribeOwned());
        EXPECT_EQ(errors, std::vector<std::string>());
        errors.clear();
    }
    EXPECT_GE(taken, 8) << "events in which something can be earned";
}
