#include "battle/enemies/base_skill_enemy.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/silk_spider_bullet.h"
#include "ids/bullet_id.h"

// Throws a web in front of herself; whoever is caught in it cannot move.
class GrannySpindleSkill0 : public BaseSkillEnemy {
public:
    Vec2 web;  // where its middle comes down, as she faces left
    FIELDS(BaseSkillEnemy, web)
    OPERATIONS(BaseSkillEnemy, IReadySkill0)
    bool CheckCondition() override { return BaseSkillEnemy::CheckCondition() && enemy->target; }
    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("skill0");
        enemy->PlaySkillSound(0);
    }
    void IReadySkill0() {
        const Vec3 place = enemy->FromFeet(web);
        if (auto* silk = BulletSpawner::GetBullet<SilkSpiderBullet>(BulletId::ENEMY_SILK_STUN, place))
            silk->Init(data.time, place, enemy->IsFacingRight());
    }
};
REGISTER_COMPONENT(GrannySpindleSkill0)
