#include "base/random.h"
#include "base_enemy.h"
#include "base_enemy_skill.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/frozen_effect.h"
#include "ids/effect_id.h"

// Some of the troll's attacks freeze their victim. The first skill only holds the numbers for it and is never played.
class IceTroll : public BaseEnemy {
public:
    OPERATIONS(BaseEnemy, FreezeAttack)
    bool NeedsSkill() const override { return true; }
    void FreezeAttack() {
        BaseUnit* unit = target;
        Attack();
        if (!unit || unit->isDead) return;
        auto* frozen = EffectSpawner::GetEffect<FrozenEffect>(EffectId::FROZEN_SPLASH);
        frozen->SetData(unit, skills[0]->data.time, unit->HeightRatio());
        frozen->Init();
        PlaySkillSound(0);
    }

protected:
    void Strike() override {
        if (!target) return CancelCombat();
        myAnim->SetTrigger(Random::Roll(skills[0]->data.Ratio()) ? "skill0" : "attack");
    }
};
REGISTER_COMPONENT(IceTroll)
