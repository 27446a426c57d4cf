#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Calls up a pack that stands and falls with her.
class SummonWargSkill : public BaseEnemySkill {
public:
    EnemyId::Value target{};      // the id of those who come
    EffectId::Value effectOrc{};  // on each of them
    FIELDS(BaseEnemySkill, target, effectOrc)
    OPERATIONS(BaseEnemySkill, ReadySkill1)

    void PlaySkill() override { StartClip("skill0"); }
    void ReadySkill1() {
        enemy->PlaySkillSound(0);
        m_minions.clear();
        EnemySpawner* spawner = EnemySpawner::Instance;
        for (int i = 0; spawner && i < data.value; ++i)
            if (BaseEnemy* warg = spawner->SummonBeside(target, *enemy)) {
                warg->DelayMove(0.5f);
                Effect::Show(effectOrc, warg->Position());
                m_minions.push_back(warg);
            }
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onGetKilled.Add<&SummonWargSkill::HandleOnGetKilled>(this);
    }

private:
    void HandleOnGetKilled(const Hit&) {
        const std::vector<LifeRef<BaseEnemy>> minions = std::exchange(m_minions, {});
        for (BaseEnemy* warg : minions)
            if (warg && !warg->isDead)
                warg->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME, enemy});
    }
    std::vector<LifeRef<BaseEnemy>> m_minions;
};
REGISTER_COMPONENT(SummonWargSkill)
