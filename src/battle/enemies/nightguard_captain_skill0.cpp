#include "base_enemy_skill.h"
#include "ids/effect_id.h"

// One very heavy blow after each cooldown.
class NightguardCaptainSkill0 : public BaseEnemySkill {
public:
    EffectId::Value impact{};  // of all blows, largest for the heavy one
    FIELDS(BaseEnemySkill, impact)
    OPERATIONS(BaseEnemySkill, PlaySwingSound, StrikeHeavily)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override {
        m_target = enemy->target;
        StartClip("skill0");
    }
    void PlaySwingSound() { enemy->PlaySkillSound(0); }  // the sound includes the hit
    void StrikeHeavily() {
        BaseUnit* unit = m_target;
        if (!unit || unit->isDead) return SetReady(true);
        Effect::Show(impact, unit->DrawnEffectPoint(), 1.3f);
        unit->ReceiveAttack({data.value, DamageType::PHYSICS, AttackType::MELEE, enemy});
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onAttack.Add<&NightguardCaptainSkill0::Flash>(this);
    }

private:
    void Flash(const Hit& hit) {
        if (hit.victim) Effect::Show(impact, hit.victim->DrawnEffectPoint(), 0.8f);
    }
    PooledRef<BaseUnit> m_target;
};
REGISTER_COMPONENT(NightguardCaptainSkill0)
