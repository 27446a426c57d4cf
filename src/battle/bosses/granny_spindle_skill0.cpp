#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/spider_web.h"
#include "ids/bullet_id.h"

// Throws a web in front of herself; whoever is caught in it cannot move.
class GrannySpindleSkill0 : public BaseEnemySkill {
public:
    Vec2 web;  // where its middle comes down, as she faces left
    FIELDS(BaseEnemySkill, web)
    OPERATIONS(BaseEnemySkill, Swing, ThrowWeb)
    bool CheckCondition() override { return BaseEnemySkill::CheckCondition() && enemy->target; }
    void PlaySkill() override { StartClip("skill0"); }
    void Swing() { enemy->PlaySkillSound(0); }  // it swells until the web comes
    void ThrowWeb() {
        const Vec3 place = enemy->FromFeet(web);
        if (auto* silk = BulletSpawner::GetBullet<SpiderWeb>(BulletId::ENEMY_SILK_STUN, place))
            silk->Init(data.time, place, enemy->IsFacingRight());
    }
};
REGISTER_COMPONENT(GrannySpindleSkill0)
