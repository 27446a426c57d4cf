#include "battle/enemies/base_skill_enemy.h"
#include "battle/missiles/areas/blow_up.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Smash: whoever stands in front of him on the ground flies away.
class BossYetiSkill1 : public BaseSkillEnemy {
public:
    Vec2 fist;  // where it comes down, as he faces left
    FIELDS(BaseSkillEnemy, fist)
    OPERATIONS(BaseSkillEnemy, Smash)
    bool CheckCondition() override { return BaseSkillEnemy::CheckCondition() && enemy->target; }
    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("skill1");
    }
    void Smash() {
        enemy->PlaySkillSound(2);
        const Vec3 place = enemy->FromFeet(fist);
        Effect::Show(EffectId::AROUND_ICE, place).Fill(data.range);
        if (auto* blow = BulletSpawner::GetBullet<BlowUp>(BulletId::BLOW_UP, place)) {
            blow->SetShooter(enemy);
            blow->Init(enemy->IsFacingRight() ? 1 : -1, data.range);
        }
    }
};
REGISTER_COMPONENT(BossYetiSkill1)
