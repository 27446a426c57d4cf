#include "../table_rows.h"
#include "event_fixture.h"
#include "features/events/star_guardians/star_guardians_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"
#include "ui/text.h"

class StarGuardians : public DuringEvent {
protected:
    StarGuardians() : DuringEvent(StarGuardiansData::TYPE, 14) {}
    static StarGuardiansData& Data() { return Profile<StarGuardiansData>(); }
    void Open() { ScreenStack::Instance().AddScreen("VoveRozorazeScene"); }
    const std::string waitForScreen = "wait VoveRozorazeScene\nrun 0.5\n";
};

TEST_F(StarGuardians, GiveDailyGiftsAndSellMissedDays) {
    SkipDays(2);
    Profile<Money>().SetGems(60);
    Open();
    ASSERT_EQ(Play(waitForScreen + "tap Day_3/Take\n" + closeReward +
                   "expect Purse/Token/Number 5\ntap Day_1/BuyDay\n"
                   "wait RequireBuyItemScene\nrun 0.5\ntap RequireBuyItemScene/Ok\n" +
                   closeReward),
              "");
    EXPECT_EQ(Data().stars, 10);
    EXPECT_EQ(Profile<Money>().Gems(), 10);
    Play("tap Day_2/BuyDay\nrun 1\n");
    EXPECT_FALSE(Data().IsTaken(1)) << "too few gems";
    EXPECT_FALSE(Data().CanTake(3)) << "tomorrow's gift";
    Restart();
    EXPECT_TRUE(Data().IsTaken(2));
    SkipDays(1);
    EXPECT_TRUE(Data().CanTake(3));
}

TEST_F(StarGuardians, OpenAtTheLastTabUnlessAGiftWaits) {
    Open();
    ASSERT_EQ(Play(waitForScreen + "tap Tab_1\nwait Quest_1\n"), "");
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("run 0.5\n"), "");
    const std::string left = World::Get().Root().Find("Safe")->Find("Clock")->Find("Time")->Get<Text>()->ShownText();
    EXPECT_TRUE(left.starts_with("Ends in 1")) << left;  // 14 days, or 13 when the machine is slow
    ASSERT_EQ(Play("tap Day_1/Take\n" + closeReward + "tap Tab_1\nrun 0.3\n"), "");
    StarGuardiansData::Quests().Find(0)->MarkClaimed();
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\nwait Quest_1 0.1\n"), "");
}

TEST_F(StarGuardians, SellNoMissedDayIfTheyEndDuringTheQuestion) {
    SkipDays(2);
    Profile<Money>().SetGems(60);
    Open();
    ASSERT_EQ(Play(waitForScreen + "tap Day_1/BuyDay\nwait RequireBuyItemScene\nrun 0.5\n"), "");
    EventSchedule::ReplaceWith("[]");
    ASSERT_EQ(Play("tap RequireBuyItemScene/Ok\nrun 1\n"), "");
    EXPECT_EQ(Profile<Money>().Gems(), 60);
}

TEST_F(StarGuardians, GiveNoMissedDayAfterTheirEnd) {
    SkipDays(2);
    Open();
    ASSERT_EQ(Play(waitForScreen), "");
    EventSchedule::ReplaceWith("[]");
    ASSERT_EQ(Play("tap Day_1/BuyDay\nrun 1\n"), "");
    EXPECT_FALSE(Data().IsTaken(0));
}

TEST_F(StarGuardians, SellOneTimePacksOnceDespiteWrongDates) {
    const auto packs = StarGuardiansData::Packs();
    const auto once = std::ranges::find_if(
        packs, [](const auto& pack) { return pack->totalLimit == 1 && Data().packs.CanTake(*pack); });
    ASSERT_NE(once, packs.end());
    for (const char* run : {"a wrong date", "another", "a third", "a fourth"}) Announce(run, kDay);
    Data().packs.Add(**once);
    Announce("first", kDay);
    EXPECT_FALSE(Data().packs.CanTake(**once));
    EXPECT_LE(settings.KeysWithPrefix("left/" + Data().key + "/").size(), 3u) << "ended runs do not pile up";
}

TEST_F(StarGuardians, CountClaimedQuests) {
    QuestSet& quests = StarGuardiansData::Quests();
    for (const int id : {1, 2, 3}) {
        quests.Find(id)->SetCount(quests.Find(id)->RequiredCount());
        quests.Find(id)->MarkClaimed();
    }
    EXPECT_TRUE(quests.Find(0)->CanClaim());
    SkipDays(1);
    EXPECT_EQ(quests.Find(1)->Count(), 0);
}

TEST_F(StarGuardians, ListTheQuestForAllOthersFirst) {
    Quest* done = StarGuardiansData::Quests().Find(2);
    done->SetCount(done->RequiredCount());
    Open();
    ASSERT_EQ(Play(waitForScreen + "tap Tab_1\nrun 0.3\nwait Quest_2/Claim\n"), "");
    EXPECT_EQ(World::Get().Root().Find("Quest_2")->Parent()->Children().front()->name, "Quest_0");
}

TEST_F(StarGuardians, ExchangeStarsForSeveralGoodsOrAChosenHero) {
    Data().stars = 27 + 150;
    Open();
    const float gems = Profile<Money>().Gems();
    const std::string yes = "wait RequireBuyItemScene\nrun 0.5\ntap RequireBuyItemScene/Ok\n";
    ASSERT_EQ(Play(waitForScreen + "tap Tab_2\nrun 0.3\ntap Offer_0/More\ntap Offer_0/More\ntap Exchange_0\n" + yes +
                   closeReward),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 3 * 8);
    EXPECT_EQ(Data().stars, 3 + 150);
    const size_t lacking = Profile<Progress>().GetHeroesForSale().size();
    ASSERT_EQ(Play("run 0.5\ndrag Offer_3 Offer_0\nrun 1\ntap Exchange_5\nwait SelectedYourRewardScene\nrun 0.5\n"
                   "tap Thing_0\ntap SelectedYourRewardScene/Take\n" +
                   closeReward),
              "");
    EXPECT_EQ(Profile<Progress>().GetHeroesForSale().size(), lacking - 1);
    EXPECT_EQ(Data().stars, 3);
}

TEST_F(StarGuardians, ExchangeOtherCurrenciesThanStars) {
    const std::string table = "EventDataLoader/_voveRozorazeExchageShop";
    ShopExchangeItemData crystalsForGems = *RowsIn<ShopExchangeItemData>(table).at(1);
    crystalsForGems.currency = ItemType::Gem;
    const TableOverride<ShopExchangeItemData> offers(table,
                                                     {std::make_shared<const ShopExchangeItemData>(crystalsForGems)});
    Profile<Money>().SetGems(float(2 * crystalsForGems.currencyPrice));
    Open();
    const std::string tapOffer = "tap Tab_2\nrun 0.3\ntap Offer_1/More\ntap Exchange_1\n",
                      yes = "wait RequireBuyItemScene\nrun 0.5\ntap RequireBuyItemScene/Ok\n";
    ASSERT_EQ(Play(waitForScreen + tapOffer + yes + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), 0);
}

TEST_F(StarGuardians, TakeNoStarsForAHeroUnlockedMeanwhile) {
    Data().stars = 150;
    Open();
    ASSERT_EQ(Play(waitForScreen +
                   "tap Tab_2\nrun 0.5\ndrag Offer_3 Offer_0\nrun 1\ntap Exchange_5\nwait SelectedYourRewardScene\n"
                   "run 0.5\ntap Thing_0\n"),
              "");
    const auto lacking = Profile<Progress>().GetHeroesForSale();
    for (const HeroItem* hero : lacking) Rewards::Give(BaseItem(hero->id, 1, int(ItemType::Hero)), true, "test");
    ASSERT_EQ(Play("run 0.5\ntap SelectedYourRewardScene/Take\nrun 1\n"), "");
    EXPECT_EQ(Data().stars, 150);
}

TEST_F(StarGuardians, ExchangeTheTypedNumber) {
    Data().stars = 500;
    Open();
    const std::string write = "tap Offer_0/Number\nrun 0.5\n", number = "run 0.5\nexpect Offer_0/Number ";
    EXPECT_EQ(Play(waitForScreen + "tap Tab_2\nrun 0.3\n" + write + "type 7\n" + number + "7\n"), "")
        << "replaces the 1";
    EXPECT_EQ(Play("tap Offer_0/More\n" + write + "type 1\ntype 2\n" + number + "12\n"), "") << "replaces the 8";
}
