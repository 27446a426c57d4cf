#include "base_enemy.h"
#include "frame/effect_id_constants.h"
#include "frame/random_utils.h"
#include "skills/enemies/base_skill_enemy.h"
#include "units/effects/effect_spawner.h"
#include "units/effects/frozen_effect.h"

// Some of his blows freeze. His first skill only holds the numbers for that: it is never played.
class Icetroll : public BaseEnemy {
public:
    OPERATIONS(BaseEnemy, FreezeAttack)
    void FreezeAttack() {
        BaseUnit* unit = target;
        Attack();
        if (!unit || unit->isDead) return;
        auto* frozen = EffectSpawner::GetEffect<FrozenEffect>(EffectIdConstants::FROZEN_SPLASH);
        frozen->SetData(skills[0]->data.time, unit);
        frozen->Init();
        PlaySkillSound(0);
    }

protected:
    void Strike() override {
        if (!target) return OnCancelCombat();
        myAnim->SetTrigger(RandomUtils::GetBool(skills[0]->data.Ratio()) ? "skill0" : "attack");
    }
};
REGISTER_COMPONENT(Icetroll)
