#include "tap_sweep.h"
#include "battle/heroes/base_hero.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/statuses/afflict.h"
#include "hud/battle_hud.h"

#include <gtest/gtest.h>

// What the player taps gets the order, beside every neighbour.

static std::string NameOf(const TapTarget* target) {
    if (const auto* slot = dynamic_cast<const TowerSlot*>(target)) return slot->myTower ? "a tower" : "an empty slot";
    if (const auto* unit = dynamic_cast<const BaseUnit*>(target)) return unit->MyName();
    return target ? dynamic_cast<const Component*>(target)->GetNode().name : "nothing";
}

TEST(RandomSweeps, TapsSelectWhatIsInFront) {
    RunRandomSeeds(2, [](unsigned seed) {
        TapSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 15, [&] {
            sweep.MakeCrowd();
            std::vector<BaseUnit*> living = BattleSweep::Living<BaseUnit>();
            std::erase_if(living, [](const BaseUnit* unit) {
                return unit->MyName().empty() || !unit->CanBeTapped();  // a tower's crew, a map's own tower
            });
            const std::vector<PooledRef<BaseUnit>> units(living.begin(), living.end());
            for (int i = 0; i < 8 && !units.empty(); ++i) {
                const BaseUnit* unit = sweep.PickOne(units);
                if (sweep.Roll(3) == 0) sweep.PickOne(sweep.Map().Slots())->OnPressed();  // the tap closes this ring
                const std::optional<Vec2> pixel = unit && unit->myAnim && !unit->isDead && !TapSweep::IsScene()
                                                      ? TapSweep::FindPixel(*unit)
                                                      : std::nullopt;
                if (!pixel) continue;
                sweep.Describe("tap on " + unit->MyName() + " at " + std::to_string(pixel->x) + "," +
                               std::to_string(pixel->y));
                sweep.Tap(*pixel);
                if (sweep.selected != TapSweep::WithoutTower(unit) && !TapSweep::Covers(sweep.selected, *unit, *pixel))
                    sweep.Report(*unit, "is tapped, and selected is " + NameOf(sweep.selected));
                BattleHud::Instance->DeselectAll();
                sweep.Run(0.1f);
            }
        });
    });
}

// Also if neighbours stand there, and a stun postpones the order.
TEST(RandomSweeps, TapsSendTheSelectedHero) {
    RunRandomSeeds(2, [](unsigned seed) {
        TapSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 15, [&] {
            sweep.MakeCrowd();
            const bool isLanding = sweep.Roll(4) == 0;
            BaseHero* hero = isLanding ? &sweep.SummonCobble()
                                       : HeroSpawner::FindActiveHero(sweep.PickOne(Battle::Current().setup.heroes));
            if (!hero || TapSweep::IsScene()) return;
            const Vec2 place = sweep.PickRoadPlace().Position();
            const bool isPostponed = isLanding || sweep.Roll(2);
            if (isPostponed && !isLanding) Afflict::Stun(*hero, 1);
            hero->SelectUnit();
            const std::optional<Vec2> pixel = TapSweep::FindPixel(place);
            if (!pixel) return;
            sweep.Describe("is sent to " + std::to_string(place.x) + "," + std::to_string(place.y) +
                           (isLanding     ? " while landing"
                            : isPostponed ? " while stunned"
                                          : ""));
            sweep.Tap(*pixel);
            sweep.Run(isPostponed ? 2 : 0.1f);
            if (hero->isDead || hero->IsStunned()) return;
            if ((Vec2(hero->movementModule->rallyPoint) - place).Length() > 0.1f)
                sweep.Report(*hero, "does not get the order to go where the player taps");
        });
    });
}
