#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Calls up others, who stand a moment before they walk. The latest pack falls with its boss.
class SummonSkill : public BaseEnemySkill {
public:
    std::string clip;
    EnemyId::Value target{};                     // the id of those who come
    EffectId::Value effectBoss{}, effectEach{};  // on him, and on each of them
    float rest = 1;                              // seconds
    bool isPack = false;
    FIELDS(BaseEnemySkill, clip, target, effectBoss, effectEach, rest, isPack)
    OPERATIONS(BaseEnemySkill, Summon)

    void PlaySkill() override { StartClip(clip); }
    void Summon() {
        enemy->PlaySkillSound(0);
        Effect::Show(effectBoss, enemy->EffectHeadPoint()).FaceRight(enemy->IsFacingRight());
        m_pack.clear();
        EnemySpawner* spawner = EnemySpawner::Instance;
        for (int i = 0; spawner && i < data.value; ++i)
            if (BaseEnemy* one = spawner->SummonBeside(target, *enemy)) {
                one->DelayMove(rest);
                Effect::Show(effectEach, one->Position());
                if (isPack) m_pack.push_back(one);
            }
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onGetKilled.Add<&SummonSkill::HandleOnGetKilled>(this);
    }

private:
    void HandleOnGetKilled(const Hit&) {
        for (BaseEnemy* one : std::exchange(m_pack, {}))
            if (one && !one->isDead)
                one->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME, enemy});
    }
    std::vector<LifeRef<BaseEnemy>> m_pack;
};
REGISTER_COMPONENT(SummonSkill)
