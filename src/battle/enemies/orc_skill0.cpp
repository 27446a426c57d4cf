#include "base_skill_enemy.h"
#include "battle/units/pace.h"

// Flies into a rage once he has lost a fifth of his health: for a while he hits harder, strikes and walks faster.
class OrcSkill0 : public BaseSkillEnemy {
public:
    int steam = 0;  // the effect over his head
    FIELDS(BaseSkillEnemy, steam)
    OPERATIONS(BaseSkillEnemy, ReadySkill)

    void SetData(const SkillData& numbers) override {
        BaseSkillEnemy::SetData(numbers);
        CancelInvoke<&OrcSkill0::Expire>();
        m_isRaging = false;  // the last one may have gone through the gate in his rage
        if (enemy->myAnim) enemy->myAnim->tint = {};
    }
    bool CheckCondition() override { return isReady && !m_isRaging && enemy->health < 0.8f * enemy->maxHealth; }
    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("switch");
    }
    void ReadySkill() {
        if (enemy->isDead) return;
        m_isRaging = true;
        const float faster = 1 - 1 / (1 + data.Ratio());
        m_minDamage = enemy->minDamage * data.Ratio();
        m_maxDamage = enemy->maxDamage * data.Ratio();
        m_attackSpeed = enemy->attackSpeed * faster;
        Change(1);
        Pace::Change(*enemy, this, 1 + faster);
        enemy->myAnim->tint = {255, 150, 120};
        m_steam = &Effect::Show(steam, enemy->EffectHeadPoint());
        m_steam->Follow(enemy->GetNode(), enemy->HeightRatio());
        Invoke<&OrcSkill0::Expire>(data.time);
    }

protected:
    void OnCreate() override {
        BaseSkillEnemy::OnCreate();
        enemy->OnGetKilled.Add<&OrcSkill0::HandleOnGetKilled>(this);
    }

private:
    void Expire() {
        if (!std::exchange(m_isRaging, false)) return;
        Change(-1);
        Pace::Change(*enemy, this, 1);
        enemy->myAnim->tint = {};
        if (Effect* shown = m_steam) shown->End();
    }
    void HandleOnGetKilled(float, DamageType, AttackType, BaseUnit*, BaseUnit*) { Expire(); }
    void Change(float sign) {
        enemy->minDamage += sign * m_minDamage;
        enemy->maxDamage += sign * m_maxDamage;
        enemy->attackSpeed -= sign * m_attackSpeed;
        enemy->SetAttackAnimationSpeed(sign > 0 ? 1 + data.Ratio() : 1);
    }
    bool m_isRaging = false;
    float m_minDamage = 0, m_maxDamage = 0, m_attackSpeed = 0;  // what the rage adds
    LifeRef<Effect> m_steam;
};
REGISTER_COMPONENT(OrcSkill0)
