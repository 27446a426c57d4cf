#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/spider_web.h"
#include "ids/bullet_id.h"

// Throws a web on the ground in front of the spider. Units caught in it cannot move.
class GrannySpindleSkill0 : public BaseEnemySkill {
public:
    Vec2 webOffset;  // middle of the web; for a figure that faces left
    FIELDS(BaseEnemySkill, webOffset)
    OPERATIONS(BaseEnemySkill, PlaySwingSound, ThrowWeb)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override { StartClip("skill0"); }
    void PlaySwingSound() { enemy->PlaySkillSound(0); }  // the sound grows until the web lands
    void ThrowWeb() {
        const Vec3 place = enemy->FigurePoint(webOffset);
        if (auto* web = BulletSpawner::GetBullet<SpiderWeb>(BulletId::ENEMY_SILK_STUN, place))
            web->Init(data.time, place, enemy->IsFacingRight());
    }
};
REGISTER_COMPONENT(GrannySpindleSkill0)
