#include "battle/enemies/enemy_spawner.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/rules/orders.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/bleed_effect.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/crit_skill.h"
#include "battle/towers/soldiers/dragoon_soldier.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_sweep.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {
struct TowerKind {
    int id, level, branch;
};
const std::vector<TowerKind> kBarracks{{1, 0, 0}, {1, 1, 0}, {1, 2, 0}, {1, 3, 0}, {1, 3, 1}, {1, 3, 2}, {4, 0, 0}};
const std::vector<TowerKind> kSkilledBarracks{{1, 3, 0}, {1, 3, 1}, {1, 3, 2}, {4, 0, 0}};
const std::vector<TowerKind> kSummoners{{3, 3, 1}, {3, 3, 2}};  // of acorns and golems
const std::vector<int> kGroundEnemies{0,  1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12, 13, 15,
                                      16, 17, 18, 19, 20, 21, 23, 24, 25, 26, 27, 28, 30, 31, 32};
const std::vector<int> kAllEnemies = [] {
    constexpr int kEnemies = 33;  // without the king, who belongs to his throne
    std::vector<int> all(kEnemies);
    std::iota(all.begin(), all.end(), 0);
    return all;
}();

// A sweep of towers that send units to a flag.
class TroopSweep : public BattleSweep {
public:
    using BattleSweep::BattleSweep;

    void Build(const TowerKind& kind) {
        m_slotIndex = size_t(Roll(int(Map().Slots().size())));
        m_slot = Map().Slots()[m_slotIndex];
        m_kind = kind;
        BuildAgain();
    }
    void BuildAgain() {
        BattleRun::BuildTower(m_slotIndex, m_kind.id, m_kind.level, m_kind.branch);
        flag = m_slot->defaultRallyPoint;
    }
    void SellTower() {
        std::exchange(m_slot->myTower, nullptr)->OnSell();
        Run(0.1f * float(Roll(10)));
        BuildAgain();
    }
    BaseTower& Tower() { return *m_slot->myTower; }
    std::vector<Soldier*> LivingTroop() {
        std::vector<Soldier*> troop;
        if (const BarrackTower* barracks = Tower().As<BarrackTower>())
            for (Soldier* soldier : barracks->troops)
                if (!soldier->isDead) troop.push_back(soldier);
        return troop;
    }

    bool IsTroopFree() { return std::ranges::all_of(LivingTroop(), &Soldier::IsFreeToAttack); }
    bool IsTroopReady() {
        const std::vector<Soldier*> troop = LivingTroop();
        const auto isIdle = [](const Soldier* one) { return one->MyState() == Soldier::AI_STATE::IDLE; };
        return troop.size() == 3 && IsTroopFree() && std::ranges::all_of(troop, isIdle);
    }

    // Sends the troop to a place in range, on or beside a road. Does nothing if there is none.
    void MoveFlag() {
        constexpr float kRoadside = 0.6f;
        for (int i = 0; i < 200; ++i) {
            const float angle = 0.01f * float(Roll(628));
            const Vec3 place =
                PickRoadPlace().Position() + Vec3{std::cos(angle), std::sin(angle)} * (Roll(2) ? kRoadside : 0);
            if (IsNearHarm(place) || Orders::SetRallyPoint(*m_slot, place, false) != Orders::Result::DONE) continue;
            flag = place;
            return;
        }
    }

    bool IsNearHarm(Vec2 place) {
        constexpr float kTroopSize = 0.5f;
        return Map().IsHarmful(place) || Map().IsHarmful(place + Vec2{kTroopSize, 0}) ||
               Map().IsHarmful(place - Vec2{kTroopSize, 0}) || Map().IsHarmful(place - Vec2{0, kTroopSize}) ||
               Map().IsHarmful(place + Vec2{0, kTroopSize});
    }

    // The places where the lanes pass the flag.
    std::vector<RoadPlace> LanesAtFlag() {
        constexpr float kStep = 0.1f, kReach = 0.6f;
        std::vector<RoadPlace> places;
        const auto& gates = Map().AllLanes();
        for (size_t gate = 0; gate < gates.size(); ++gate)
            for (const auto& lane : gates[gate].lanes) {
                RoadPlace nearest{int(gate), lane};
                const auto gapAt = [&](const RoadPlace& place) { return Vec2(place.Position() - flag).Length(); };
                for (RoadPlace place = nearest; place.distance < lane->length; place.distance += kStep)
                    if (gapAt(place) < gapAt(nearest)) nearest = place;
                const bool isInView = nearest.distance > 1 && !Map().IsInTunnel(nearest.Position());
                if (isInView && gapAt(nearest) < kReach) places.push_back(nearest);
            }
        return places;
    }

    void LearnAllSkills() {
        for (int skill = 0; skill < int(Tower().mySkills.size()); ++skill)
            for (int level = 0; level < kSkillLevels; ++level) Tower().UpgradeSkill(skill);
    }
    // Without this, a soldier would cast once in half a minute.
    void ReadySkills() {
        for (Soldier* soldier : LivingTroop()) {
            soldier->health = 0.1f * soldier->maxHealth;  // only the wounded heal themselves
            for (UnitSkill& unitSkill : soldier->mySkills) unitSkill.isReady = true;
            if (auto* dragoon = soldier->As<DragoonSoldier>())
                for (int attacks = 0; attacks < 15; ++attacks) dragoon->critSkill->OnAttack();
        }
    }
    bool IsCasting() {
        return std::ranges::any_of(LivingTroop(), [](const Soldier* one) { return one->myAnim->IsTag("skill"); });
    }

    // Something that may happen to a troop in a battle. Returns what it was.
    std::string Disturb() {
        const std::vector<Soldier*> living = LivingTroop();
        Soldier* soldier = living.empty() ? nullptr : PickOne(living);
        const float seconds = 0.3f + 0.1f * float(Roll(15));
        switch (Roll(soldier ? 16 : 10)) {
            case 0:
            case 1:
                return MoveFlag(), "flag";
            case 2:
                return RemoveEnemies(), "enemies vanish";
            case 3:
                for (BaseEnemy* enemy : Living<BaseEnemy>())
                    if (enemy->CanBeTargeted()) Kill(*enemy);  // not the throne
                return "enemies die";
            case 4:
                if (!Tower().nextLevelTowers.empty()) Tower().UpgradeTo(Roll(int(Tower().nextLevelTowers.size())));
                return "upgrade";
            case 5:
                return Tower().UpgradeSkill(Roll(2)), "skill";
            case 9:
                return SellTower(), "sale";
            case 10:
                return Afflict::Stun(*soldier, seconds), "stun";
            case 11:
                return Afflict::Freeze(*soldier, seconds), "freeze";
            case 12:
                for (Soldier* one : living) Afflict::Sleep(*one, seconds);
                return "sleep";
            case 13:
                return Kill(*soldier), "soldier dies";
            case 14:
                return soldier->HideFor(seconds), "hide";
            case 15:
                return Curse(*soldier, seconds), "curse";
            default:
                const auto places = LanesAtFlag();
                if (places.empty()) return "";
                BaseEnemy& enemy =
                    SpawnEnemy(PickOne(kAllEnemies), Beside(PickOne(places), 0.1f * float(Roll(30)) - 2));
                return "enemy " + std::to_string(enemy.id);
        }
    }
    static void Kill(BaseUnit& unit) {
        unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    }

    // A goblin that hardly moves, cannot be killed and does hardly any harm.
    BaseEnemy& SpawnSlowGoblin(const RoadPlace& place) {
        BaseEnemy& goblin = SpawnEnemy(0, place);
        goblin.maxHealth = goblin.health = 1e7f;
        goblin.minDamage = goblin.maxDamage = 0.01f;
        goblin.moveSpeed = goblin.maxMoveSpeed = 0.05f * goblin.maxMoveSpeed;
        return goblin;
    }

    Vec3 flag;

private:
    TowerKind m_kind{};
    size_t m_slotIndex = 0;
    Ref<TowerSlot> m_slot;
};
}  // namespace

// Barracks on all slots, with flags everywhere in their range: enemies on all lanes that pass the flag must be blocked.
TEST(RandomSweeps, SoldiersBlockTheirRoad) {
    RunRandomSeeds(2, [](unsigned seed) {
        TroopSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 4, [&] {
            sweep.Build(sweep.PickOne(kBarracks));
            sweep.Run(3);
            if (sweep.Roll(2)) sweep.MoveFlag();
            sweep.Run(6);
            const auto places = sweep.LanesAtFlag();
            for (int i = 0; i < 3 && !places.empty(); ++i) {
                constexpr int kLongestCurse = 100;  // tenths of a second; the previous enemy may have cursed the troop
                for (int tenths = 0; tenths < kLongestCurse && !sweep.IsTroopReady(); ++tenths) sweep.Run(0.1f);
                const BattleSweep::RoadPlace place = sweep.PickOne(places);
                BattleSweep::RoadPlace start = place;
                start.distance = std::max(place.distance - 2.5f, 0.f);
                const PooledRef<BaseEnemy> enemy = &sweep.SpawnEnemy(sweep.PickOne(kGroundEnemies), start);
                enemy->maxHealth = enemy->health = 3000;
                const auto isOnTheWay = [&] {
                    return enemy && !enemy->isDead && !enemy->target &&
                           enemy->LaneProgress() * place.lane->length < place.distance + 0.5f;
                };
                for (int tenths = 0; tenths < 200 && isOnTheWay(); ++tenths) sweep.Run(0.1f);
                const bool isFree = enemy && !enemy->isDead && !OpponentOf(*enemy);  // it may still shoot at the troop
                if (isFree && enemy->IsDetectable() && sweep.IsTroopReady())
                    sweep.Report(*enemy, "is not stopped at a troop's flag");
                sweep.Run(4);
                sweep.RemoveEnemies();
                sweep.Run(3);
            }
        });
    });
}

// Whatever has happened to a troop, its living soldiers fight an enemy that stands at their flag, and rest afterwards.
TEST(RandomSweeps, SoldiersRecoverFromEvents) {
    RunRandomSeeds(2, [](unsigned seed) {
        TroopSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 6, [&] {
            sweep.Build(sweep.PickOne(kBarracks));
            sweep.Run(5);
            std::string story;
            for (int events = 2 + sweep.Roll(7); events > 0; --events) {
                story += sweep.Disturb();
                const float pause = 0.1f * float(sweep.Roll(16));
                story += " (" + std::to_string(pause).substr(0, 3) + " s) ";
                sweep.Describe(story);
                sweep.Run(pause);
            }
            sweep.RemoveEnemies();
            BulletSpawner::RemoveAllActive();
            sweep.Run(sweep.Roll(2) ? 12 : 0.1f * float(sweep.Roll(10)));
            const auto places = sweep.LanesAtFlag();
            if (places.empty()) return;
            for (int tenths = 0; tenths < 200 && !sweep.IsTroopFree(); ++tenths) sweep.Run(0.1f);
            const std::vector<Soldier*> living = sweep.LivingTroop();
            const std::vector<PooledRef<Soldier>> troop(living.begin(), living.end());
            const BaseEnemy& goblin = sweep.SpawnSlowGoblin(sweep.PickOne(places));
            // A boss that lay on the ground may rise again meanwhile, and stuns soldiers or draws them away.
            bool isAlone = true;
            for (int seconds = 0; seconds < 8; ++seconds) {
                sweep.Run(1);
                isAlone &= std::ranges::none_of(BattleSweep::Living<BaseEnemy>(), [&](const BaseEnemy* one) {
                    return one != &goblin && one->CanBeTargeted();
                });
            }
            // A griffin may have caught the goblin, and soldiers wait until it is on the map.
            const bool isThere = goblin.IsDetectable() && sweep.Map().IsInPicture(goblin.Position());
            // Soldiers help no other troop with an enemy out of their reach.
            const Soldier* blocker = goblin.target ? goblin.target->As<Soldier>() : nullptr;
            if (blocker && !std::ranges::count(troop, blocker)) return;
            for (const PooledRef<Soldier>& soldier : troop)
                if (isThere && isAlone && soldier && !soldier->isDead &&
                    (!OpponentOf(*soldier) || !soldier->isInPosition))
                    sweep.Report(*soldier, "does not fight an enemy at the flag");
            sweep.RemoveEnemies();
            sweep.Run(6);
            for (const PooledRef<Soldier>& soldier : troop)
                if (soldier && !soldier->isDead && soldier->MyState() != Soldier::AI_STATE::IDLE)
                    sweep.Report(*soldier, "does not go back to its post");
            const BarrackTower& barracks = *sweep.Tower().As<BarrackTower>();
            const int missing = barracks.soldierCount - int(sweep.LivingTroop().size());
            sweep.Run(float(missing) * barracks.trainingTime + 0.2f);
            if (int(sweep.LivingTroop().size()) != barracks.soldierCount)
                sweep.Report(barracks, "does not replace its soldiers");
        });
    });
}

// The enemies of soldiers who have just begun to use a skill die or vanish. A skill that strikes an enemy then reaches
// another one, or can be used again at once.
TEST(RandomSweeps, SoldiersFinishTheirSkills) {
    RunRandomSeeds(2, [](unsigned seed) {
        TroopSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 8, [&] {
            sweep.Build(sweep.PickOne(kSkilledBarracks));
            sweep.LearnAllSkills();
            sweep.Run(5);
            const auto places = sweep.LanesAtFlag();
            for (int fights = places.empty() ? 0 : 6; fights > 0; --fights) {
                for (int enemies = 1 + sweep.Roll(2); enemies > 0; --enemies)
                    sweep.SpawnSlowGoblin(sweep.PickOne(places));
                sweep.ReadySkills();
                for (int tenths = 0; tenths < 50 && !sweep.IsCasting(); ++tenths) sweep.Run(0.1f);
                sweep.Run(0.1f * float(sweep.Roll(6)));
                std::vector<Soldier*> strikers = sweep.LivingTroop();
                std::erase_if(strikers, [](const Soldier* one) {
                    return !one->IsCasting() || one->mySkills[0].skill->myType != SKILL_TYPE::ACTIVE_TARGET;
                });
                if (sweep.Roll(3) == 0) BattleSweep::RemoveEnemies();
                for (BaseEnemy* enemy : BattleSweep::Living<BaseEnemy>())
                    if (enemy->CanBeTargeted() && sweep.Roll(3)) TroopSweep::Kill(*enemy);
                sweep.Run(0.5f);
                const bool isAnyoneHurt =
                    std::ranges::any_of(BattleSweep::Living<BaseEnemy>(),
                                        [](const BaseEnemy* enemy) { return enemy->HasEffect<BleedEffect>(); });
                for (const Soldier* soldier : strikers)
                    if (!soldier->isDead && !soldier->mySkills[0].isReady && !isAnyoneHurt)
                        sweep.Report(*soldier, "wastes a skill on the dead");
                sweep.Run(0.1f * float(sweep.Roll(20)));
                BattleSweep::RemoveEnemies();
                sweep.Run(1);
            }
        });
    });
}

// Towers that summon helpers to a flag: each helper attacks what passes.
TEST(RandomSweeps, SummonedHelpersFight) {
    RunRandomSeeds(2, [](unsigned seed) {
        TroopSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 5, [&] {
            sweep.Build(sweep.PickOne(kSummoners));
            for (int level = sweep.Roll(3); level >= 0; --level) sweep.Tower().UpgradeSkill(0);
            sweep.Run(10);
            for (int i = 0; i < 3; ++i) {
                if (sweep.Roll(2)) sweep.MoveFlag();
                sweep.Run(0.1f * float(sweep.Roll(40)));
                const auto places = sweep.LanesAtFlag();
                for (int enemies = places.empty() ? 0 : sweep.Roll(4); enemies > 0; --enemies) {
                    BaseEnemy& enemy =
                        sweep.SpawnEnemy(sweep.PickOne(kAllEnemies), sweep.Beside(sweep.PickOne(places), -2.5f));
                    enemy.maxHealth = enemy.health = 1000;
                }
                sweep.Run(8);
                sweep.RemoveEnemies();
            }
        });
    });
}
