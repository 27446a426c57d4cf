#include "battle/battle_events.h"
#include "event_fixture.h"
#include "features/events/lantern_pass/lantern_pass_data.h"
#include "features/events/pool_party/pool_party_data.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/money.h"
#include "screens/screen_stack.h"

TEST(PassProgress, RisesWithItsPoints) {
    struct Case {
        int first, level, points, addPoints, addLevels, newLevel, newPoints;
    };
    for (const Case& one : {Case{0, 0, 0, 99, 0, 0, 99},
                            {0, 0, 99, 1, 0, 1, 100},
                            {0, 0, 0, 300, 0, 2, 300},
                            Case{0, 1, 120, 400, 0, 3, 450},
                            {0, 3, 450, 10, 0, 3, 450},
                            {0, 1, 180, 0, 1, 2, 250},
                            Case{0, 1, 180, 0, 9, 3, 450},
                            {1, 1, 0, 260, 0, 3, 260},
                            {1, 1, 0, 0, 1, 2, 100},
                            Case{1, 2, 110, 900, 0, 4, 700}}) {
        PassLevels levels{one.first, {100, 250, 450}};
        if (one.first) levels.endPoints.push_back(700);
        PassProgress progress;
        progress.level = one.level, progress.points = one.points;
        if (one.addPoints) progress.AddPoints(one.addPoints, levels);
        if (one.addLevels) progress.AddLevels(one.addLevels, levels);
        EXPECT_EQ(progress.level, one.newLevel) << one.level << " " << one.points << " +" << one.addPoints;
        EXPECT_EQ(progress.points, one.newPoints) << one.level << " " << one.points << " +" << one.addPoints;
    }
}

class PoolParty : public DuringEvent {
protected:
    PoolParty() : DuringEvent(EventType(61), 28) {}
    static PoolPartyData& Party() { return Profile<PoolPartyData>(); }
    static float Gems() { return Profile<Money>().Gems(); }
    void ClaimUnclaimed() {
        while (Profile<UnclaimedGifts>().Deliver()) ASSERT_EQ(Play(closeReward), "");
    }
};

TEST_F(PoolParty, GivesEachGiftOnce) {
    Party().AddLevels(6);
    const float gems = Gems();
    ScreenStack::Instance().AddScreen("PoolPartyScene");
    ASSERT_EQ(Play("wait PoolPartyScene\nrun 0.5\ntap Free_1\n" + closeReward +
                   "tap Free_1\nrun 0.3\ngone RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(Gems(), gems + 5);
    // ClaimAll takes the other free gifts. It only shows those of the paid row.
    ASSERT_EQ(Play("tap ClaimAll\nwait RewardGiftPopupBattlePassScene\nrun 0.5\n"
                   "tap RewardGiftPopupBattlePassScene/Claim\n" +
                   closeReward),
              "");
    EXPECT_EQ(Gems(), gems + 15);
    EXPECT_TRUE(Party().UnclaimedSlots().empty());
    ASSERT_EQ(Play("tap Unlock\nwait PoolPartyBundleScene\nrun 0.5\ntap Pack_0/Buy\n" + closeReward +
                   "run 3\nback\ngone PoolPartyBundleScene 5\nrun 0.5\n"),
              "");
    EXPECT_TRUE(Party().HasPass());
    EXPECT_EQ(Party().UnclaimedSlots().size(), 6u);
    ASSERT_EQ(Play("tap Unlock\nwait PoolPartyBundleScene\nrun 0.5\nexpect Pack_0/SoldOut Yours\ntap Pack_1/Buy\n" +
                   closeReward),
              "")
        << "more levels";
    Restart();
    EXPECT_EQ(Party().UnclaimedSlots().size(), 16u);
    EXPECT_EQ(Party().GiftsBySource(Party().UnclaimedSlots()).size(), 1u) << "are reported together";
}

TEST_F(PoolParty, DeliversUnclaimedRewardsAfterItsEnd) {
    for (int i = 0; i < 2; ++i) BattleEvents::StartGame.Raise(), BattleEvents::FinishGame.Raise(true);
    const int finished = Party().Quests(PassData::DAY).CountUnclaimed();
    ASSERT_GE(finished, 2) << "a visit and two battles";
    SkipDays(1);
    ClaimUnclaimed();
    EXPECT_EQ(Party().Progress().points, 10 * finished) << "the points come without a visit";
    EXPECT_EQ(Party().Quests(PassData::DAY).CountUnclaimed(), 1);

    Party().AddPoints(30 - Party().Progress().points);
    const float gems = Gems();
    Restart();
    SkipDays(400);
    ClaimUnclaimed();
    EXPECT_EQ(Gems(), gems + 5) << "the last visit reached the first level";
    Announce("next summer", 28 * kDay);
    EXPECT_EQ(Party().Progress().level, 0);
    EXPECT_TRUE(Party().UnclaimedSlots().empty());
}

TEST_F(PoolParty, DeliversUnclaimedRewardsWhenTheServerEndsItEarly) {
    Party().AddPoints(40);
    const float gems = Gems();
    EventSchedule::ReplaceWith("[]");
    HubHooks::RefreshAll();
    ClaimUnclaimed();
    EXPECT_EQ(Gems(), gems + 5);
    Announce("first", 28 * kDay);
    EXPECT_EQ(Party().Progress().level, 1) << "it goes on if the server has only forgotten it for a while";
    EXPECT_TRUE(Party().UnclaimedSlots().empty());
}

TEST_F(PoolParty, BeginsNewQuestsEveryWeek) {
    const auto first = [] { return Party().Quests(PassData::WEEK).Quests()[0]->Count(); };
    Party().Quests(PassData::WEEK).Quests()[0]->SetCount(3);
    SkipDays(6);
    EXPECT_EQ(first(), 3);
    SkipDays(9);
    EXPECT_EQ(first(), 0);
    EXPECT_NEAR(double(Party().SecondsLeft(PassData::WEEK)), 6. * kDay, 100);
    Announce("a short one", 20 * kDay);
    EXPECT_NEAR(double(Party().SecondsLeft(PassData::WEEK)), 14. * kDay, 100) << "its first week is longer";
}

class LanternPass : public DuringEvent {
protected:
    LanternPass() : DuringEvent(EventType(66), 28) {}
    static LanternPassData& Lanterns() { return Profile<LanternPassData>(); }
};

TEST_F(LanternPass, HasAGiftFromTheStartAndOtherQuestsEachWeek) {
    EXPECT_EQ(Lanterns().UnclaimedSlots().size(), 1u);
    const auto ids = [] {
        std::vector<int> all;
        for (const auto& quest : Lanterns().Quests(PassData::WEEK).Quests()) all.push_back(quest->Id());
        return all;
    };
    EXPECT_EQ(ids(), (std::vector{0, 1, 2, 3, 4, 5}));
    Quest& first = *Lanterns().Quests(PassData::WEEK).Quests()[0];
    first.SetCount(first.RequiredCount());
    Restart();
    SkipDays(15);
    EXPECT_EQ(ids(), (std::vector{12, 13, 14, 15, 16, 17}));
    EXPECT_FALSE(Profile<UnclaimedGifts>().Deliver()) << "no popup for points alone";
    EXPECT_GE(Lanterns().Progress().points, 60);
}

TEST_F(LanternPass, KeepsTheWeeksQuestsWhenTheServerMakesTheSeasonLonger) {
    Announce("short", 3 * kDay);
    Lanterns().Quests(PassData::WEEK).Quests()[0]->SetCount(1);
    Announce("short", 28 * kDay);
    SkipDays(4);
    EXPECT_EQ(Lanterns().Quests(PassData::WEEK).Quests()[0]->Count(), 1);
}

TEST_F(LanternPass, HasNoBadgeForQuestsAtTheHighestLevel) {
    Quest& quest = *Lanterns().Quests(PassData::DAY).Quests()[0];
    quest.SetCount(quest.RequiredCount());
    EXPECT_EQ(Lanterns().CountUnclaimed(), 2);
    Lanterns().AddLevels(Lanterns().LevelsLeft());
    EXPECT_EQ(Lanterns().CountUnclaimed(), 1) << "only the gifts of the levels";
}
