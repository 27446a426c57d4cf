#include "../played_screens.h"
#include "base/random.h"
#include "design/goods/rune_summon_data.h"
#include "design/goods/rune_tables.h"
#include "design/texts/stat_texts.h"
#include "features/runes/larger_bag.h"
#include "features/runes/rune_change.h"

// Tests the texts about runes, and the purchase of a larger bag.
class RuneTexts : public PlayedScreens {
protected:
    static std::shared_ptr<RuneItem> MakeRune(RuneType type, int star = 0) {
        return std::make_shared<RuneItem>(type, star);
    }
};

TEST_F(RuneTexts, EachStatIsALine) {
    using enum StatValueType;
    const struct {
        StatChange stat;
        const char *details, *set;
    } cases[] = {
        {{0.05f, true, HP}, "Health +5.00%", "+5% basic Health"},
        {{0.07f, true, CRIT_RATE}, "Critical chance +7.00%", "+7% Critical chance"},
        {{2.25f, false, DEFENSE}, "Armour +2.25", "+2.25 basic Armour"},
        {{0.5f, false, RESPAWN_TIME}, "Return time -0.50\u00A0s", "-0.5\u00A0s Return time"},
        {{0.02f, true, SKILL_COOLDOWN}, "Skill wait -2.00%", "-2% Skill wait"},
        {{0.04f, true, BONUS_DAMAGE_FROM_ARMOR, 0.2f},
         "20% chance of extra damage: 4% of the enemy's Armour",
         "+4% of the enemy's Armour as extra damage"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(StatTexts::FullText(one.stat), one.details);
        EXPECT_EQ(StatTexts::SetBonusText(one.stat), one.set);
    }
}

TEST_F(RuneTexts, NumbersHaveTheirLanguagesComma) {
    const StatChange armour{2.25f, false, StatValueType::DEFENSE};
    program.ui.texts.SetLanguage("de");
    EXPECT_EQ(StatTexts::FullText(armour), "Rüstung +2,25");
    EXPECT_EQ(Texts::FormatNumber(1234), "1234");
    program.ui.texts.SetLanguage("ja");
    EXPECT_EQ(Texts::FormatNumber(1.5), "1.5");
}

TEST_F(RuneTexts, RuneChangesAreDescribedInColour) {
    const auto change = [](const Runes& before, const Runes& after) {
        return DescribeRuneChange(before, after, "lime", "red");
    };
    const auto power = MakeRune(RuneType::Power), second = MakeRune(RuneType::Power), third = MakeRune(RuneType::Power);
    const auto wisdom = MakeRune(RuneType::Cooldown);
    EXPECT_EQ(change({power}, {power}), "");
    EXPECT_EQ(change({power}, {power, second}),
              "<color=lime>Damage +2.00%</color>\nWear 2 of a kind:\n<color=lime>+4% basic Damage</color>");
    EXPECT_EQ(change({power, second}, {power, second, third}), "<color=lime>Damage +2.00%</color>");
    EXPECT_EQ(change({power, wisdom}, {}), "<color=red>Damage -2.00%</color>\n<color=red>Skill wait 0.90%</color>");
    power->level = 1, second->level = 4, third->level = 3;
    EXPECT_EQ(change({power, second, third}, {third, second, power}), "") << "the same runes in another order";
}

TEST_F(RuneTexts, StarsAreDrawnByTheirRates) {
    const auto share = [](const std::vector<float>& rates, int star) {
        RuneSummonItemData row;
        row.rates = rates;
        int hits = 0;
        for (int i = 0; i < 4000; ++i) hits += row.DrawStar() == star;
        return hits / 40.f;
    };
    Random::Seed(3);
    EXPECT_NEAR(share({60, 25, 10, 4, 1}, 0), 60, 4);
    EXPECT_NEAR(share({60, 25, 10, 4, 1}, 3), 4, 2);
    EXPECT_NEAR(share({70, 25, 5}, 2), 70, 4) << "a short list covers the highest stars";
    EXPECT_EQ(share({70, 25, 5}, 1), 0);
    EXPECT_NEAR(share({20, 20}, 0), 60, 4) << "the lowest star gets what no rate covers";
}

TEST_F(RuneTexts, ALargerBagIsPaidFor) {
    HeroEquipment& accessory = Profile<HeroEquipment>();
    const int places = accessory.Runes().capacity;
    const auto row = Tables::runeChests[0];
    const int price = row->expansionPrice.quantity, more = row->expansionSize.quantity;
    const std::string yes = "wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Ok\nrun 0.5\n";

    Profile<Money>().SetCrystals(float(price));
    OfferLargerBag(false);
    EXPECT_EQ(Play(yes), "");
    EXPECT_EQ(accessory.Runes().capacity, places + more);
    EXPECT_EQ(Profile<Money>().Crystals(), 0);

    Profile<Money>().SetCrystals(float(price + row->expansionPriceIncrement - 1));
    OfferLargerBag(false);
    EXPECT_EQ(Play(yes), "");
    EXPECT_EQ(accessory.Runes().capacity, places + more) << "the next extension costs more";

    accessory.Runes().capacity = BuildSettings::Instance().limitMaxInventory;
    OfferLargerBag(false);
    EXPECT_EQ(Play("wait NotifyPopupScene\nrun 0.5\ngone RequirePopupScene 0\n"), "") << "it cannot grow";
}
