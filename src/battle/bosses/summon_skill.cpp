#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Summons enemies, which stand for a moment before they walk. With `diesWithBoss` the latest group dies with the boss.
class SummonSkill : public BaseEnemySkill {
public:
    std::string clip;
    EnemyId::Value summonId{};
    EffectId::Value summonerEffect{}, summonedEffect{};
    float moveDelay = 1;  // seconds
    bool diesWithBoss = false;
    FIELDS(BaseEnemySkill, clip, summonId, summonerEffect, summonedEffect, moveDelay, diesWithBoss)
    OPERATIONS(BaseEnemySkill, Summon)

    void PlaySkill() override { StartClip(clip); }
    void Summon() {
        enemy->PlaySkillSound(0);
        Effect::Show(summonerEffect, enemy->EffectHeadPoint()).SetFacingRight(enemy->IsFacingRight());
        m_summoned.clear();
        EnemySpawner* spawner = EnemySpawner::Instance;
        for (int i = 0; spawner && i < data.value; ++i)
            if (BaseEnemy* summoned = spawner->SummonBeside(summonId, *enemy)) {
                summoned->PauseMove(moveDelay);
                Effect::Show(summonedEffect, summoned->Position());
                if (diesWithBoss) m_summoned.push_back(summoned);
            }
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onGetKilled.Add<&SummonSkill::HandleOnGetKilled>(this);
    }

private:
    void HandleOnGetKilled(const Hit&) {
        for (BaseEnemy* summoned : std::exchange(m_summoned, {}))
            if (summoned && !summoned->isDead)
                summoned->ReceiveAttack(
                    {BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME, enemy});
    }
    std::vector<PooledRef<BaseEnemy>> m_summoned;
};
REGISTER_COMPONENT(SummonSkill)
