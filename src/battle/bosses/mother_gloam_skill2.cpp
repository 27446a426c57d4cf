#include "base/random.h"
#include "battle/battle.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/map_controller.h"
#include "battle/units/detection_range.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Where one of the player's units dies near the boss, a sleepwalker of the Nightguard may rise. Without a `deathRange`
// only the boss's own kills count. The skill is passive and has no cooldown.
class MotherGloamSkill2 : public BaseEnemySkill {
public:
    std::vector<EnemyId::Value> summonIds;  // one is chosen at random
    Ref<DetectionRange> deathRange;
    FIELDS(BaseEnemySkill, summonIds, deathRange)
    MotherGloamSkill2() { isPassive = true; }

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        if (deathRange && numbers.range > 0) deathRange->SetRadius(numbers.range);
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        if (deathRange) deathRange->unitLeft.Add<&MotherGloamSkill2::TryRaise>(this);
        else enemy->onKill.Add<&MotherGloamSkill2::HandleOnKill>(this);
    }

private:
    bool CanSummon() const { return !enemy->isDead && !Battle::Current().IsDecided() && !summonIds.empty(); }
    void TryRaise(BaseUnit* unit) {
        const bool hasFallen = unit->isDead && unit->health <= 0;  // soldiers of a sold barracks leave with health left
        if (hasFallen && unit->id >= 0 && unit->CanBeRaised() && isReady && CanSummon() && Random::Roll(data.Ratio()))
            Start(Raising(unit->Position()));
    }
    void HandleOnKill(const Hit& hit) {
        if (hit.victim) TryRaise(hit.victim);
    }
    Routine Raising(Vec3 place) {
        co_await Seconds(2);
        if (!CanSummon()) co_return;
        Effect::Show(EffectId::SUMMON_NIGHTGUARD, place);
        enemy->PlaySkillSound(3);
        co_await Seconds(0.4f);
        EnemySpawner* spawner = EnemySpawner::Instance;
        MapController* map = Battle::Current().map;
        if (!CanSummon() || !spawner || !map) co_return;
        const int id = Random::Pick(summonIds), gate = map->NearestGate(place);  // not always the boss's own road
        if (BaseEnemy* risen = spawner->Summon(id, *enemy, map->GateLane(gate, true))) {
            risen->gate = gate;
            risen->PlaceOnLane(place);
        }
    }
};
REGISTER_COMPONENT(MotherGloamSkill2)
