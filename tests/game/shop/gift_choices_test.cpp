#include "../played_screens.h"
#include "base/types/special_item_type.h"
#include "features/quests/unclaimed_gifts.h"
#include "features/worldmap/hub_hooks.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "ui/text.h"

class GiftChoices : public PlayedScreens {
protected:
    std::string AskToChoose(SpecialItemType type, int count) {
        chosenIds = "nothing";
        Rewards::DrawOrPick({std::make_shared<BaseItem>(int(type), count, int(ItemType::SpecialItem))},
                            [this](bool, const Gifts& gifts) {
                                chosenIds = "";
                                for (const auto& gift : gifts) chosenIds += std::to_string(gift->id) + " ";
                            });
        return Play("run 0.5\n");
    }
    std::string chosenIds;
};

TEST_F(GiftChoices, RunesCanBeSelectedDeselectedAndTaken) {
    ASSERT_EQ(AskToChoose(SpecialItemType::SelectedRune5Star, 2), "");
    ASSERT_EQ(Play("tap Thing_3\ntap Thing_1\nrun 0.1\ntap Thing_2\nrun 0.1\ntap Place_0\nrun 0.1\n"
                   "tap SelectedRuneScene/Take\nrun 1\nwait SelectedRuneScene\n"),
              "")
        << "a free place keeps the button shut";
    ASSERT_EQ(Play("tap Thing_1\nrun 0.1\ntap SelectedRuneScene/Take\ngone SelectedRuneScene 5\n"), "");
    EXPECT_EQ(chosenIds, "1 1 ");
}

TEST_F(GiftChoices, TwoRunesOfAKindAddDamageButNoChance) {
    ASSERT_EQ(AskToChoose(SpecialItemType::SelectedRune5Star, 2), "");
    const std::string rust = "tap Thing_" + std::to_string(int(RuneType::Agony)) + "\nrun 0.6\n";
    ASSERT_EQ(Play(rust + rust), "");
    const Node& sum = *ScreenStack::Instance().Front()->GetNode().Find("Rows");
    EXPECT_EQ(sum.Find("Stats")->Get<Text>()->ShownText(), "20% chance of extra damage: 6% of the enemy's Armour");
}

// An event may end while the player chooses from the gifts of another one.
TEST_F(GiftChoices, GiftsThatArriveDuringAChoiceComeNext) {
    const auto keep = [](int id, int quantity, ItemType type) {
        Profile<UnclaimedGifts>().Add({std::make_shared<BaseItem>(id, quantity, int(type))});
    };
    const float gems = Profile<Money>().Gems();
    keep(int(SpecialItemType::SelectedRune5Star), 1, ItemType::SpecialItem);
    ASSERT_TRUE(Profile<UnclaimedGifts>().Deliver());
    ASSERT_EQ(Play("wait SelectedRuneScene\nrun 0.5\n"), "");
    keep(0, 7, ItemType::Gem);
    ASSERT_EQ(Play("tap Thing_1\nrun 0.1\ntap SelectedRuneScene/Take\ngone SelectedRuneScene 5\n"), "");
    EXPECT_EQ(Profile<HeroEquipment>().Runes().FreeRunes().size(), 1u);
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(Profile<Money>().Gems(), gems + 7);
    EXPECT_FALSE(Profile<UnclaimedGifts>().Deliver());
}

static bool wasAsked = false;
static const HubHooks::AutoPopup later(11, [] { return wasAsked = true, false; });

TEST_F(GiftChoices, TheWorldMapContinuesAfterUnclaimedGifts) {
    wasAsked = false;
    Profile<UnclaimedGifts>().Add({std::make_shared<BaseItem>(0, 7, int(ItemType::Gem))});
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait RewardGiftPopupScene 10\nrun 1\n"), "");
    EXPECT_FALSE(wasAsked) << "one thing at a time";
    EXPECT_EQ(Play("back\ngone RewardGiftPopupScene 5\nrun 0.5\n"), "");
    EXPECT_TRUE(wasAsked);
}

TEST_F(GiftChoices, ClosingChoosesNothing) {
    ASSERT_EQ(AskToChoose(SpecialItemType::SelectedRune4Star, 1), "");
    ASSERT_EQ(Play("tap Thing_0\nrun 0.1\ntap SelectedRuneScene/Close\ngone SelectedRuneScene 5\n"), "");
    EXPECT_EQ(chosenIds, "nothing");
}

TEST_F(GiftChoices, HoldingAnItemExplainsItWithoutChoosingIt) {
    ASSERT_EQ(AskToChoose(SpecialItemType::SelectedRune5Star, 1), "");
    ASSERT_EQ(Play("hold Thing_2\nwait RewardDetailsScene 3\nrun 0.5\nback\ngone RewardDetailsScene 5\nrun 0.5\n"
                   "tap Thing_1\nrun 0.1\ntap SelectedRuneScene/Take\ngone SelectedRuneScene 5\n"),
              "");
    EXPECT_EQ(chosenIds, "1 ");
}
