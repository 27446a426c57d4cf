#include "base/chance.h"
#include "battle/battle.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/map_controller.h"
#include "battle/units/range.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Where one of the player's units falls near the boss, a sleepwalker of the Nightguard may rise. A boss without a range
// for it raises only those whom he has felled himself. Nobody waits for its cooldown.
class MotherGloamSkill2 : public BaseEnemySkill {
public:
    std::vector<EnemyId::Value> risers;  // who may rise
    Ref<Range> rangeUnit;
    FIELDS(BaseEnemySkill, risers, rangeUnit)
    MotherGloamSkill2() { isPassive = true; }

    void SetData(const SkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        if (rangeUnit && numbers.range > 0) rangeUnit->SetRadius(numbers.range);
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        if (rangeUnit) rangeUnit->enemyOutRange.Add<&MotherGloamSkill2::HandleUnitOutRange>(this);
        else enemy->onKill.Add<&MotherGloamSkill2::HandleOnKill>(this);
    }

private:
    bool CanSummon() const { return !enemy->isDead && !Battle::Now().IsDecided() && !risers.empty(); }
    void HandleUnitOutRange(BaseUnit* unit) {
        const bool hasFallen = unit->isDead && unit->health <= 0;  // those whose barracks is sold just leave
        if (hasFallen && unit->id >= 0 && unit->CanGetSoul() && isReady && CanSummon() && Chance::GetBool(data.Ratio()))
            Start(Raising(unit->Position()));
    }
    void HandleOnKill(const Hit& hit) {
        if (hit.victim) HandleUnitOutRange(hit.victim);
    }
    Routine Raising(Vec3 place) {
        co_await Seconds(2);
        if (!CanSummon()) co_return;
        Effect::Show(EffectId::SUMMON_NIGHTGUARD, place);
        enemy->PlaySkillSound(3);
        co_await Seconds(0.4f);
        EnemySpawner* spawner = EnemySpawner::Instance;
        MapController* map = Battle::Now().map;
        if (!CanSummon() || !spawner || !map) co_return;
        const int id = risers[size_t(Chance::Range(0, int(risers.size())))];
        if (BaseEnemy* risen = spawner->Summon(id, *enemy, map->GetWayPoint(enemy->gate, true))) risen->PutDown(place);
    }
};
REGISTER_COMPONENT(MotherGloamSkill2)
