#include "battle/effects/effect_spawner.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/areas/shock_wave.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/meteor.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/silence_effect.h"
#include "battle/tower_slot.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/druid_temple.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/rally_point_owner.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/two_rally_point_owner.h"
#include "battle_sweep.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "player/progress.h"

#include <gtest/gtest.h>

namespace {
struct TowerKind {
    int id, level, branch;
};
const std::vector<TowerKind> kShootingTowers{
    {0, 0, 0}, {0, 1, 0}, {0, 2, 0}, {0, 3, 0}, {0, 3, 1}, {0, 3, 2}, {2, 0, 0}, {2, 1, 0}, {2, 2, 0}, {2, 3, 0},
    {2, 3, 1}, {2, 3, 2}, {3, 0, 0}, {3, 1, 0}, {3, 2, 0}, {3, 3, 0}, {3, 3, 1}, {3, 3, 2}, {4, 0, 0}};
// All but the two bosses whose story stops the time.
const std::vector<int> kEnemies{0,  1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12, 13, 14, 15,
                                16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 31, 32};
}  // namespace

// All upgrades of a line have the same random level.
static void SetTowerUpgrades(unsigned seed) {
    std::mt19937 random(seed);
    Progress& progress = Profile<Progress>();
    for (auto* lines : {&progress.towerUpgrades, &progress.purpleTowerUpgrades})
        for (Upgrade& line : *lines) line.level = int(random() % unsigned(Upgrade::MAX_LEVEL + 1));
}

static size_t PickSlot(BattleSweep& sweep) { return size_t(sweep.Roll(int(sweep.Map().Slots().size()))); }

// With random skills.
static BaseTower& BuildTower(BattleSweep& sweep, size_t slot, const std::vector<TowerKind>& kinds) {
    const TowerKind kind = sweep.PickOne(kinds);
    BaseTower& tower = *BattleRun::BuildTower(slot, kind.id, kind.level, kind.branch);
    sweep.Run(0.1f * float(sweep.Roll(10)));
    for (size_t skill = 0; skill < tower.mySkills.size(); ++skill)
        for (int level = sweep.Roll(kSkillLevels + 1); level > 0; --level) tower.UpgradeSkill(int(skill));
    return tower;
}

// Each tower on all slots, with one enemy or a crowd that walks through its range.
TEST(RandomSweeps, TowersShootOnAllSlots) {
    RunRandomSeeds(2, [](unsigned seed) {
        BattleSweep sweep(seed, [&](BattleSetup&) { SetTowerUpgrades(seed); });
        sweep.Try(IsLongRun() ? 300 : 20, [&] {
            BaseTower& tower = BuildTower(sweep, PickSlot(sweep), kShootingTowers);
            sweep.Run(2);
            const auto roads = sweep.RoadsInto(tower.Position(), tower.attackRange);
            ASSERT_FALSE(roads.empty());
            const bool isStrong = sweep.Roll(2);
            for (int count = sweep.Roll(2) ? 1 : 2 + sweep.Roll(6); count > 0; --count) {
                const float ahead = -0.1f * float(sweep.Roll(20));
                BaseEnemy& enemy = sweep.SpawnEnemy(sweep.PickOne(kEnemies), sweep.Beside(sweep.PickOne(roads), ahead));
                if (isStrong) enemy.maxHealth = enemy.health = 1e5f;
            }
            sweep.Run(10);
        });
    });
}

static void Silence(BaseUnit& unit, float seconds) {
    auto* silence = EffectSpawner::GetEffect<SilenceEffect>(EffectId::HUSH);
    silence->SetSilenceData(&unit, 0, 0, seconds);
    silence->Init();
}

static void MoveFlag(BattleSweep& sweep, BaseTower& tower) {
    const auto roads = sweep.RoadsInto(tower.Position(), std::max(tower.rallyRange, tower.rallyRange2));
    if (roads.empty()) return;
    const BattleSweep::RoadPlace flag = sweep.Beside(sweep.PickOne(roads), 0.1f * float(sweep.Roll(30)));
    const Vec3 place = flag.Position();
    const float distance = Vec2(place - tower.Position()).Length();
    if (!sweep.Map().IsWalkable(place)) return;
    auto* one = dynamic_cast<RallyPointOwner*>(&tower);
    if (one && distance < tower.rallyRange) one->HandleOnRallyPointChosen(place, true);
    // A druid's hole near the start of the road catches the same enemies again and again.
    auto* two = flag.distance > 3 ? dynamic_cast<TwoRallyPointOwner*>(&tower) : nullptr;
    if (two && distance < tower.rallyRange2) two->HandleOnSecondRallyPointChosen(place, true);
}

static void ChangeTower(BattleSweep& sweep, size_t slotIndex) {
    TowerSlot& slot = *sweep.Map().Slots()[slotIndex];
    BaseTower& tower = *slot.myTower;
    const float seconds = 0.1f * float(1 + sweep.Roll(25));
    switch (sweep.Roll(8)) {
        case 0:
            return Afflict::Stun(tower, seconds);
        case 1:
            return Afflict::Freeze(tower, seconds);
        case 2:
            return Silence(tower, seconds);
        case 3:
            return MoveFlag(sweep, tower);
        case 4:
            if (!tower.nextLevelTowers.empty()) tower.UpgradeTo(sweep.Roll(int(tower.nextLevelTowers.size())));
            return;
        case 5:
            if (sweep.Roll(3)) return;
            slot.myTower = nullptr;
            tower.OnSell();
            BattleRun::BuildTower(slotIndex, tower.id, tower.level, tower.branch);
            return;
        default:
            return tower.UpgradeSkill(sweep.Roll(2));
    }
}

static void ChangeEnemy(BattleSweep& sweep, BaseEnemy& enemy) {
    const float seconds = 0.1f * float(1 + sweep.Roll(25));
    switch (sweep.Roll(5)) {
        case 0:
            return Afflict::Stun(enemy, seconds);
        case 1:
            return Afflict::Sleep(enemy, seconds);
        case 2:
            if (enemy.LaneProgress() < 0.2f) return;  // it would fall in again at the start
            return BulletSpawner::GetBullet<SpaceHole>(BulletId::THE_LONG_WAY_ROUND, enemy.Position())->Init(seconds);
        default:
            return enemy.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    }
}

// Whatever happens to a tower and its enemies, it goes on shooting and casting.
TEST(RandomSweeps, TowersGoOnAfterRandomEvents) {
    RunRandomSeeds(2, [](unsigned seed) {
        BattleSweep sweep(seed, [&](BattleSetup&) { SetTowerUpgrades(seed); });
        sweep.Try(IsLongRun() ? 300 : 20, [&] {
            const size_t slot = PickSlot(sweep);
            const BaseTower& tower = BuildTower(sweep, slot, kShootingTowers);
            const auto roads = sweep.RoadsInto(tower.Position(), tower.attackRange);
            for (int event = 5 + sweep.Roll(20); event > 0; --event) {
                std::vector<BaseEnemy*> enemies = BattleSweep::Living<BaseEnemy>();
                std::erase_if(enemies, [](const BaseEnemy* one) { return !one->CanBeTargeted(); });  // the throne
                if (enemies.size() < 5 && sweep.Roll(2)) {
                    const float ahead = 0.1f * float(sweep.Roll(20)) - 0.5f;
                    sweep.SpawnEnemy(sweep.PickOne(kEnemies), sweep.Beside(sweep.PickOne(roads), ahead));
                } else if (!enemies.empty() && sweep.Roll(2)) {
                    ChangeEnemy(sweep, *sweep.PickOne(enemies));
                } else {
                    ChangeTower(sweep, slot);
                }
                sweep.Run(0.1f * float(sweep.Roll(12)));
            }
            BattleSweep::RemoveEnemies();
            sweep.Run(float(sweep.Roll(5)));
            BaseEnemy& last = sweep.SpawnEnemy(0, sweep.Beside(sweep.PickOne(roads), 0.5f));
            last.maxHealth = last.health = 1e5f;
            sweep.Run(8);
        });
    });
}

// The druids' dragon hatches, fights at any flag, dies and comes back.
TEST(RandomSweeps, DragonsFightAtTheirFlag) {
    RunRandomSeeds(2, [](unsigned seed) {
        BattleSweep sweep(seed, [&](BattleSetup&) { SetTowerUpgrades(seed); });
        sweep.Try(IsLongRun() ? 200 : 12, [&] {
            auto& temple = *BattleRun::BuildTower(PickSlot(sweep), 2, 3, 0)->As<DruidTemple>();
            temple.UpgradeSkill(0);
            const auto spawnAtFlag = [&](int kind) -> BaseEnemy& {
                const auto roads = sweep.RoadsInto(temple.dragonRallyModule.rallyPoint, 1);
                return sweep.SpawnEnemy(kind, sweep.Beside(sweep.PickOne(roads), 0.5f - 0.1f * float(sweep.Roll(20))));
            };
            for (int event = sweep.Roll(20); event > 0; --event) {
                std::vector<MageDragon*> dragons = BattleSweep::Living<MageDragon>();
                std::erase_if(dragons,
                              [](const MageDragon* one) { return one->MyState() == MageDragon::AI_STATE::EGG; });
                const float seconds = 0.1f * float(1 + sweep.Roll(25));
                const int kind = sweep.Roll(10);
                if (kind < 3) MoveFlag(sweep, temple), sweep.Run(1);  // it turns at each order
                else if (kind < 6 || dragons.empty()) spawnAtFlag(sweep.PickOne(kEnemies));
                else if (kind == 6) Afflict::Freeze(*dragons[0], seconds);
                else if (kind == 7) Silence(*dragons[0], seconds);
                else if (kind == 8) temple.UpgradeSkill(0);
                else dragons[0]->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
                sweep.Run(0.1f * float(sweep.Roll(25)));
            }
            BattleSweep::RemoveEnemies();
            sweep.Run(float(sweep.Roll(18)));
            BaseEnemy& last = spawnAtFlag(0);
            last.maxHealth = last.health = 1e5f;
            sweep.Run(5);
        });
    });
}

// Areas of several kinds at the same time hurt every enemy in them once, and none outside. Each has a power of two as
// its damage, so that the health of an enemy tells which areas have hit it.
TEST(RandomSweeps, AreasHitWhatStandsInThem) {
    RunRandomSeeds(2, [](unsigned seed) {
        BattleSweep sweep(seed);
        // The map's own towers and soldiers would add their damage.
        for (BaseUnit* unit : BattleSweep::Living<BaseUnit>()) unit->GetNode().SetActive(false);
        sweep.Try(IsLongRun() ? 400 : 30, [&] {
            constexpr float kHealth = 1e5f;
            const Vec3 middle = sweep.PickRoadPlace().Position();
            const auto near = [&] {
                return middle + Vec3(0.01f * float(sweep.Roll(300) - 150), 0.01f * float(sweep.Roll(300) - 150));
            };
            std::vector<BaseEnemy*> enemies;
            for (int count = 1 + sweep.Roll(8); count > 0; --count) {
                const Vec3 place = near();
                if (sweep.Map().IsHarmful(place)) continue;  // fire on the map hurts, too
                BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(sweep.Roll(4) ? 0 : 14);
                enemy.GetNode().SetPosition(place);
                enemy.maxHealth = kHealth;
                enemy.maxArmor = enemy.maxResistance = 0;
                enemy.Init(LaneRef());
                enemy.NotifySpawned();
                enemies.push_back(&enemy);
            }
            struct Area {
                Vec3 centre;
                float radius;
                bool hitsFlyers;
            };
            std::vector<Area> areas;
            for (int count = 1 + sweep.Roll(10); count > 0; --count) {
                const float radius = 0.3f + 0.1f * float(sweep.Roll(12)), damage = float(1 << areas.size());
                const Vec3 centre = near();
                const int kind = sweep.Roll(3);
                if (kind == 0)
                    BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE)
                        ->Init(radius, {.damage = damage, .position = centre});
                if (kind == 1)
                    BulletSpawner::GetBullet<ShockWave>(BulletId::COLOSSUS_SHOCK_WAVE, centre)
                        ->Init(damage, radius, nullptr);
                if (kind == 2)
                    BulletSpawner::GetBullet<Meteor>(BulletId::METEOR)
                        ->Init(centre, {0, 3, 0}, damage, radius, LayerConstants::ENEMY_ONLY);
                areas.push_back({centre, radius, kind != 1});
                if (sweep.Roll(2)) sweep.Run(0.1f * float(sweep.Roll(8)));
            }
            sweep.Run(1.5f);
            for (const BaseEnemy* enemy : enemies) {
                if (!enemy->IsDetectable()) continue;  // carried by a griffin
                for (size_t i = 0; i < areas.size(); ++i) {
                    constexpr float kMargin = 0.05f;  // contacts on the edge may come or not
                    const Area& area = areas[i];
                    const float inside = area.radius - enemy->Get<Collider>()->Distance(area.centre);
                    const bool isHurt = int(std::lround(kHealth - enemy->health)) >> i & 1,
                               shouldBeHurt = inside > 0 && (area.hitsFlyers || !enemy->IsType(UnitType::FLY));
                    EXPECT_TRUE(isHurt == shouldBeHurt || std::abs(inside) < kMargin) << sweep.Situation();
                }
            }
        });
    });
}
