#include "design/units/hero_tables.h"
#include "hero_fixture.h"

// What cards and texts promise, measured.

namespace {
struct Promises : testing::Test, HeroField {};
}  // namespace

TEST_F(Promises, ClothesMakeEachHeroHitHarderWithWhatHeHas) {
    for (const auto& skin : Tables::heroSkins) {
        SCOPED_TRACE(skin->heroId);
        HeroProgress progress;
        const HeroStats plain = Tables::heroes[skin->heroId]->StrengthWith(progress).total;
        progress.skin = skin;
        const HeroStats worn = Tables::heroes[skin->heroId]->StrengthWith(progress).total;
        for (const auto damage :
             {&HeroStats::minDamage, &HeroStats::maxDamage, &HeroStats::minRangedDamage, &HeroStats::maxRangedDamage})
            EXPECT_FLOAT_EQ(worn.*damage, plain.*damage > 0 ? plain.*damage + skin->damage : 0);
        EXPECT_FLOAT_EQ(worn.health, plain.health + skin->health);
    }
}
