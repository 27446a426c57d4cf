#include "base_enemy_skill.h"
#include "ids/effect_id.h"

// Every now and then one very heavy blow.
class NightguardCaptainSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, Swing, ReadySkill0)
    bool CheckCondition() override { return BaseEnemySkill::CheckCondition() && enemy->target; }
    void PlaySkill() override {
        m_target = enemy->target;
        StartClip("skill0");
    }
    void Swing() { enemy->PlaySkillSound(0); }  // its clang comes with the blow
    void ReadySkill0() {
        BaseUnit* unit = m_target;
        if (!unit || unit->isDead) return;
        Effect::Show(EffectId::LADY_ASHGRIN_LASER_GROUND, unit->EffectPoint(), 1.3f);
        unit->EventGetAttacked({data.value, DamageType::PHYSICS, AttackType::MELEE, enemy});
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onAttack.Add<&NightguardCaptainSkill0::Flash>(this);
    }

private:
    void Flash(const Hit& hit) {
        if (hit.victim) Effect::Show(EffectId::LADY_ASHGRIN_LASER_GROUND, hit.victim->SeenPoint(), 0.8f);
    }
    LifeRef<BaseUnit> m_target;
};
REGISTER_COMPONENT(NightguardCaptainSkill0)
