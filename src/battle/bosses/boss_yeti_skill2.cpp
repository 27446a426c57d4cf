#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/berserk_area.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Roar: the yeti and its allies nearby deal more damage and attack faster for a while.
class BossYetiSkill2 : public BaseEnemySkill {
public:
    EffectId::Value roarEffect{}, circle{};
    FIELDS(BaseEnemySkill, roarEffect, circle)
    OPERATIONS(BaseEnemySkill, Roar)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override { StartClip("skill2"); }
    void Roar() {
        enemy->PlaySkillSound(3);
        Effect::Show(roarEffect, enemy->EffectHeadPoint()).SetFacingRight(enemy->IsFacingRight());
        Effect::Show(circle, enemy->Position()).FillCircle(data.range);
        if (auto* area = BulletSpawner::GetBullet<BerserkArea>(BulletId::BERSERK_AREA, enemy->Position()))
            area->Init(data.range, data.value / 100, data.Ratio(), data.time);
    }
};
REGISTER_COMPONENT(BossYetiSkill2)
