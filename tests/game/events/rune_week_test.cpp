#include "event_fixture.h"
#include "features/events/rune_week/rune_week_data.h"
#include "features/quests/quest.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/dust_and_ratings.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/runes/rune_events.h"
#include "screens/screen_stack.h"

class RuneWeek : public DuringEvent {
protected:
    RuneWeek() : DuringEvent(RuneWeekData::TYPE) {}
    static RuneWeekData& Week() { return Profile<RuneWeekData>(); }
    static DustAndRatings::Dust& Dust() { return Profile<DustAndRatings>().dust; }
    static void CompleteDailyQuests() {
        for (const auto& quest : RuneWeekData::DailyQuests().Quests()) quest->SetCount(quest->RequiredCount());
    }
};

TEST_F(RuneWeek, BringsDustForVisitsAndQuests) {
    CompleteDailyQuests();
    ScreenStack::Instance().AddScreen("EnhanceSupportEventScene");
    ASSERT_EQ(Play("wait EnhanceSupportEventScene\nrun 0.5\ntap Day_1\n" + closeReward +
                   "tap Tab_1\nrun 0.3\ntap Quest_1/Claim\n" + closeReward + "expect Purse/Number 7\n"),
              "");
    EXPECT_EQ(Dust().silver, 3 + 2 + 2);
    SkipDays(30);
    EXPECT_EQ(Dust().silver, 7) << "dust outlives the week";
}

TEST_F(RuneWeek, GivesNothingWhileItIsLocked) {
    SkipDays(30);
    EXPECT_FALSE(Profile<UnclaimedGifts>().Deliver());
}

TEST_F(RuneWeek, TellsWhenTheQuestsOfADayAreOver) {
    ScreenStack::Instance().AddScreen("EnhanceSupportEventScene");
    for (const auto& [tab, words] : {std::pair("Tab_1", "\"New ones in"), {"Tab_2", "\"Ends in"}}) {
        ASSERT_EQ(Play(std::string("wait EnhanceSupportEventScene\nrun 0.5\ntap ") + tab + "\n"), "");
        Week().SaveSoon();  // refreshes the screen
        EXPECT_NE(Play("run 0.5\nexpect Time soon\n").find(words), std::string::npos) << tab;
    }
}

TEST_F(RuneWeek, CountsWholeDaysAndRepeatsItsQuests) {
    const Quest& wholeDay = *RuneWeekData::WeeklyQuests().Quests().at(0);
    for (const auto& quest : RuneWeekData::DailyQuests().Quests()) {
        EXPECT_EQ(wholeDay.Count(), 0);
        quest->SetCount(quest->RequiredCount());
        quest->MarkClaimed();
    }
    EXPECT_EQ(wholeDay.Count(), 1);
    Quest& enhance = *RuneWeekData::WeeklyQuests().Quests().at(1);
    for (int i = 0; i < 7; ++i) RuneEvents::Enhanced.Raise(RuneItem(), false);
    ScreenStack::Instance().AddScreen("EnhanceSupportEventScene");
    EXPECT_EQ(Play("wait EnhanceSupportEventScene\nrun 0.5\ntap Tab_2\nrun 0.3\nexpect Quest_" +
                   std::to_string(enhance.Id()) + "/Count 7/5\n"),
              "");
    for (int time = 0; time < 5; ++time) {
        for (int i = 0; i < 5; ++i) RuneEvents::Enhanced.Raise(RuneItem(), false);
        EXPECT_EQ(enhance.CanClaim(), time < 4) << time;
        if (enhance.CanClaim()) enhance.MarkClaimed();
    }
}

// Each dust raises the chance of success by a share of the rune's own chance.
TEST_F(RuneWeek, DustRaisesTheChanceToEnhance) {
    Dust() = {2, 1};
    Profile<Money>().SetGems(500), Profile<Money>().SetCrystals(500);
    Profile<HeroEquipment>().Runes().AddRune(RuneItem(RuneType(0), 2, 5));
    ScreenStack::Instance().OpenMain("RuneScene");
    ASSERT_EQ(
        Play(
            "wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.3\ntap RuneScene/Enhance\nrun 0.3\ntap SilverDust/More\ntap "
            "SilverDust/More\n"
            "tap SilverDust/More\nexpect SilverDust/Used 2/2\ntap GoldDust/More\ntap GoldDust/More\ntap GoldDust/Less\n"
            "expect GoldDust/Used 0/1\ntap EnhanceBench/Do\nrun 1\ngone SilverDust\n"),
        "");
    EXPECT_EQ(Dust().silver, 0);
    EXPECT_EQ(Dust().gold, 1);
}

TEST_F(RuneWeek, DustCannotBeAddedToACertainSuccess) {
    Dust() = {9, 9};
    Profile<HeroEquipment>().Runes().AddRune(RuneItem(RuneType(0), 2, 4));
    ScreenStack::Instance().OpenMain("RuneScene");
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.3\ntap RuneScene/Enhance\nrun 0.3\ntap GoldDust/More\n"
                   "tap GoldDust/More\ntap GoldDust/More\ntap GoldDust/More\ntap SilverDust/More\n"
                   "expect GoldDust/Used 3/9\nexpect SilverDust/Used 0/9\n"
                   "tap GoldDust/Less\ntap SilverDust/More\ntap SilverDust/More\nexpect SilverDust/Used 1/9\n"),
              "")
        << "80% by itself, and 8% for each gold one";
}
