#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/fling_area.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Smash: kills the ground units in front of the yeti and flings them away.
class BossYetiSkill1 : public BaseEnemySkill {
public:
    Vec2 strikeOffset;  // middle of the hit area; for a figure that faces left
    EffectId::Value circle{};
    FIELDS(BaseEnemySkill, strikeOffset, circle)
    OPERATIONS(BaseEnemySkill, Smash)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override { StartClip("skill1"); }
    void Smash() {
        enemy->PlaySkillSound(2);
        const Vec3 place = enemy->FigurePoint(strikeOffset);
        Effect::Show(circle, place).FillCircle(data.range);
        if (auto* area = BulletSpawner::GetBullet<FlingArea>(BulletId::BLOW_UP, place)) {
            area->shooter = enemy;
            area->Init(enemy->IsFacingRight() ? 1 : -1, data.range);
        }
    }
};
REGISTER_COMPONENT(BossYetiSkill1)
