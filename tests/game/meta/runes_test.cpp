#include "../profile/profile_fixture.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"
#include "design/units/base_hero_data.h"

// The player's runes, without screens.
class RuneBags : public Profiles {
protected:
    static RuneBag& Bag() { return Profile<HeroEquipment>().Runes(); }
    static std::shared_ptr<RuneItem> Add(RuneType type, int star = 0) { return Bag().AddRune(RuneItem(type, star)); }
    static std::vector<int64_t> Ids(const Runes& runes) {
        std::vector<int64_t> ids;
        for (const auto& rune : runes) ids.push_back(rune->uid);
        return ids;
    }
    using Ints = std::vector<int>;
    using UIds = std::vector<int64_t>;
};

TEST_F(RuneBags, ANewOneIsEmptyAndNumbersItsRunes) {
    EXPECT_EQ(Bag().CountRunes(), 0);
    EXPECT_EQ(Bag().capacity, BuildSettings::Instance().initialInventory);
    EXPECT_EQ(Bag().UnlockedLoadouts(), (Ints{0, 1}));
    Add(RuneType::Power);
    const auto second = Add(RuneType::Guard, 9);
    EXPECT_EQ(second->uid, 1);
    EXPECT_EQ(second->star, BuildSettings::Instance().limitMaxStarRune);
    EXPECT_TRUE(second->IsNew());
    Bag().RemoveRune(second);
    EXPECT_EQ(Add(RuneType::Guard)->uid, 2) << "no id is used twice";
}

TEST_F(RuneBags, HeroesWearRunesInSeveralLoadouts) {
    const auto first = Add(RuneType::Power), second = Add(RuneType::Guard), third = Add(RuneType::Life);
    Bag().EquipRune(first, 2, 0);
    Bag().EquipRune(second, 2, 0);
    EXPECT_EQ(Ids(Bag().GetHeroRunes(2)), (UIds{1})) << "in place of the first";
    EXPECT_FALSE(first->isEquipped);
    EXPECT_EQ(Ids(Bag().FreeRunes()), (UIds{0, 2}));

    Bag().ActivateLoadout(3);
    EXPECT_EQ(Bag().GetHeroRune(2, 0), nullptr);
    EXPECT_TRUE(second->isEquipped) << "in the other loadout";
    EXPECT_EQ(Bag().FreeRunes().size(), 3u);
    Bag().EquipRune(second, 0, 5);
    Bag().EquipRune(third, 0, 1);
    EXPECT_EQ(Bag().LoadoutsWith(*second), (Ints{0, 3}));
    EXPECT_EQ(Bag().MaxRunesOfAnyHero(-1), 2);

    Bag().RemoveRune(second);
    EXPECT_EQ(Ids(Bag().GetHeroRunes(0)), (UIds{2}));
    EXPECT_FALSE(Bag().HasEquippedRune(0, 5));
    EXPECT_EQ(Bag().MaxRunesOfAnyHero(0), 1);
}

TEST_F(RuneBags, RunesWithMoreStarsCountAsThoseWithFewer) {
    for (int star : {1, 2, 4}) Bag().EquipRune(Add(RuneType::Power, star), 0, star);
    EXPECT_EQ(Bag().MaxRunesOfAnyHero(2), 2);
    EXPECT_EQ(Bag().MaxRunesOfAnyHero(4), 1);
}

TEST_F(RuneBags, EquippedRunesTakeNoRoomInTheBag) {
    for (int i = 0; i < 10; ++i) Add(RuneType::Power);
    Bag().EquipRune(Bag().FreeRunes()[4], 0, 0);
    Bag().capacity = 9;
    EXPECT_FALSE(Bag().LacksRoomFor(0));
    EXPECT_TRUE(Bag().LacksRoomFor(1));
}

TEST_F(RuneBags, ThreeEqualRunesMergeIntoABetterOne) {
    const auto worn = Add(RuneType::Power), first = Add(RuneType::Power);
    Add(RuneType::Guard), Add(RuneType::Power, 1), Add(RuneType::Power), Add(RuneType::Power), Add(RuneType::Power);
    Bag().EquipRune(worn, 0, 0);
    Bag().SaveSoon();
    Restart();  // the bag has not been opened since
    const auto find = [&](int64_t uId) {
        return *std::ranges::find_if(Bag().FreeRunes(), [&](const auto& rune) { return rune->uid == uId; });
    };
    const auto list = Bag().FindMergeable(find(1));
    EXPECT_EQ(Ids(list), (UIds{1, 4, 5})) << "never an equipped rune";
    list[0]->level = 7;
    const auto result = Bag().Merge(list);
    EXPECT_EQ(result->uid, 1);
    EXPECT_EQ(result->star, 1);
    EXPECT_EQ(result->level, 0);
    EXPECT_EQ(Bag().CountRunes(), 5);
    result->star = BuildSettings::Instance().limitMaxStarRune;
    EXPECT_EQ(Bag().Merge({result})->star, BuildSettings::Instance().limitMaxStarRune);
}

TEST_F(RuneBags, FailedTriesMakeTheNextOneLikelier) {
    const auto rune = Add(RuneType::Power);
    rune->ApplyEnhancement(false), rune->ApplyEnhancement(false);
    EXPECT_EQ(rune->enhanceChanceBonus, 1);
    rune->ApplyEnhancement(true);
    EXPECT_EQ(rune->enhanceChanceBonus, 0);
    EXPECT_EQ(rune->level, 1);
}

TEST_F(RuneBags, SetsCountInWholeGroups) {
    const auto row = Tables::runes[int(RuneType::Power)];
    const int group = row->setSize;
    ASSERT_EQ(group, 2);
    for (int slot = 0; slot < 3; ++slot) Bag().EquipRune(Add(RuneType::Power), 0, slot);
    const Runes runes = Bag().GetHeroRunes(0);
    EXPECT_EQ(RuneBag::GetSetBonuses(runes).size(), 1u);
    EXPECT_TRUE(Bag().IsInSetBonus(0, *runes[0], group) && Bag().IsInSetBonus(0, *runes[1], group));
    EXPECT_FALSE(Bag().IsInSetBonus(0, *runes[2], group));
    Bag().EquipRune(Add(RuneType::Power), 0, 3);
    EXPECT_EQ(RuneBag::GetSetBonuses(Bag().GetHeroRunes(0)), (Rows<RuneItemData>{row, row}));
}

TEST_F(RuneBags, ComesBackAfterARestart) {
    Add(RuneType::Power), Add(RuneType::Life, 4)->level = 3;
    Bag().EquipRune(Bag().FreeRunes()[1], 5, 2);
    Bag().UnlockLoadout(2);
    Bag().capacity = 80;
    Restart();
    PlayerProfile::Instance().RefreshData();
    const auto rune = Bag().GetHeroRune(5, 2);
    ASSERT_TRUE(rune);
    EXPECT_EQ(rune->star, 4);
    EXPECT_EQ(rune->level, 3);
    EXPECT_TRUE(rune->isEquipped);
    EXPECT_EQ(Bag().FreeRunes().size(), 1u);
    EXPECT_EQ(Bag().capacity, 80);
    EXPECT_EQ(Bag().UnlockedLoadouts(), (Ints{0, 1, 2}));
    EXPECT_EQ(Add(RuneType::Guard)->uid, 2);
    const json stored = StoredSection("assetsory_data")["0"]["4"][0];
    EXPECT_EQ(stored, (json{{"i", 0}, {"q", 1}, {"t", 12}, {"0", 0}, {"1", 0}, {"4", 0.}, {"5", 0}, {"6", 1}}));
}

TEST_F(RuneBags, OlderProfilesBringTheirRunes) {
    settings.SetString("assetsory_data",
                       R"({"0":{"0":{"3":{"0":[{"i":7,"q":1,"t":12,"0":2},{"i":1,"q":1,"t":12,"0":9}]}},)"
                       R"("1":[{"i":4,"q":1,"t":12,"0":1}],"2":0,"4":[null]}})");
    PlayerProfile::Unload();
    PlayerProfile::Instance().LoadData();
    PlayerProfile::Instance().RefreshData();
    EXPECT_EQ(Bag().CountRunes(), 3);
    EXPECT_EQ(Bag().GetHeroRune(3, 0)->RuneType(), RuneType::Life);
    EXPECT_EQ(Bag().GetHeroRune(3, 1)->star, BuildSettings::Instance().limitMaxStarRune);
    EXPECT_EQ(Bag().capacity, BuildSettings::Instance().initialInventory);
    Bag().SaveSoon();
    Restart();
    PlayerProfile::Instance().RefreshData();
    EXPECT_EQ(Bag().CountRunes(), 3) << "migrated once";
}

// The stats in battle, which the hero room shows, too.
TEST_F(RuneBags, RunesMakeTheirHeroStronger) {
    const auto health = [](int hero) { return Profile<Progress>().GetHeroItem(hero)->ComputeStats().total.health; };
    const float bare = health(0), base = Profile<Progress>().GetHeroItem(0)->ComputeStats().base.health;
    const float others = health(2);
    const auto kind = Tables::runes[int(RuneType::Vitality)];
    const float part = kind->GetBonus(4, 0)[0].value, setPart = kind->GetSetBonus()[0].value;

    Bag().EquipRune(Add(RuneType::Vitality, 4), 0, 0);
    EXPECT_NEAR(health(0), bare + base * part, 0.01f);
    Bag().EquipRune(Add(RuneType::Vitality, 4), 0, 1);
    EXPECT_NEAR(health(0), bare + base * (2 * part + setPart), 0.01f);
    EXPECT_EQ(health(2), others);
    Bag().ActivateLoadout(1);
    EXPECT_EQ(health(0), bare);
}
