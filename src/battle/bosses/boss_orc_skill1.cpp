#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Calls up orcs, who stand a moment before they walk. Not at once: the player shall see him first.
class BossOrcSkill1 : public BaseEnemySkill {
public:
    EnemyId::Value target{};  // the id of those who come
    EffectId::Value effectBoss{}, effectOrc{};
    FIELDS(BaseEnemySkill, target, effectBoss, effectOrc)
    OPERATIONS(BaseEnemySkill, ReadySkill1)

    void SetData(const SkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        StartCooldown(5);
    }
    void PlaySkill() override { StartClip("skill1"); }
    void ReadySkill1() {
        enemy->PlaySkillSound(1);
        Effect::Show(effectBoss, enemy->EffectHeadPoint()).FaceRight(enemy->IsFacingRight());
        EnemySpawner* spawner = EnemySpawner::Instance;
        for (int i = 0; spawner && i < data.value; ++i)
            if (BaseEnemy* orc = spawner->SummonBeside(target, *enemy)) {
                orc->DelayMove(1);
                Effect::Show(effectOrc, orc->Position());
            }
    }
};
REGISTER_COMPONENT(BossOrcSkill1)
