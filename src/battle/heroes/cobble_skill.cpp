#include "design/skills/cobble_skills.h"

#include "base_hero.h"
#include "ids/effect_id.h"
#include "skill_area.h"

// Damages and stuns the enemies where Cobble lands.
class CobbleSkill0 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>&) override {
        const auto* skill = Data<CobbleSkillData0>();
        if (!skill) return;
        Effect::Show(effect, position).FillCircle(skill->radius);
        for (BaseEnemy* enemy : EnemiesWithin(position, skill->radius)) {
            enemy->ReceiveAttack({skill->damage, DamageType::PHYSICS, AttackType::MELEE, myHero});
            Afflict::Stun(*enemy, skill->stunTime);
        }
    }
};
REGISTER_COMPONENT(CobbleSkill0)
