#include "battle/heroes/base_hero.h"
#include "battle_sweep.h"

#include <gtest/gtest.h>

// Each hero at places along and beside all roads, with one enemy that comes by.
TEST(RandomSweeps, HeroesFightOnAllRoads) {
    RunRandomSeeds(2, [](unsigned seed) {
        BattleSweep sweep(seed);
        sweep.Try(IsLongRun() ? 400 : 40, [&] {
            const BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            const float angle = 0.01f * float(sweep.Roll(628));
            Vec3 post = place.Position() + Vec3{std::cos(angle), std::sin(angle)} * (sweep.Roll(2) ? 0.6f : 0);
            if (!sweep.Map().IsWalkable(post)) post = place.Position();
            sweep.SpawnHero(sweep.PickOne(BattleSweep::kHeroes), post);
            sweep.Run(1.2f);
            sweep.SpawnEnemy(sweep.PickOne(BattleSweep::kWalkers), sweep.Beside(place, -2.5f));
            sweep.Run(9);
        });
    });
}
