#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// A shield that returns a share of one type of damage to the attacker. The King raises the shield when he takes such
// damage.
class KingDormundSkill2 : public BaseEnemySkill {
public:
    KingDormundSkill2() { isPassive = true; }
    OPERATIONS(BaseEnemySkill, RaiseShield)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_isShieldUp = false;
    }
    void PlaySkill() override {
        StartClip("skill2", 2);
        Invoke<&KingDormundSkill2::Expire>(data.time);
    }
    void RaiseShield() {
        m_isShieldUp = true;
        auto* shield = EffectSpawner::GetEffect<StatusEffect>(EffectId::DORMUND_SHIELD);
        shield->myType = EFFECT_TYPE::EFFECT_BUFF;
        shield->SetData(enemy, data.time);
        shield->Init();
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onTakeDamage.Add<&KingDormundSkill2::HandleOnTakeDamage>(this);
    }

private:
    void HandleOnTakeDamage(const Hit& hit) {
        if (hit.damage <= 0 || !hit.attacker || hit.damageType != data.damageType || enemy->isDead) return;
        if (m_isShieldUp && hit.attacker->CanTakeDamage())
            hit.attacker->ReceiveAttack(
                {hit.damage * data.Ratio(), hit.damageType, AttackType::DAMAGE_OVER_TIME, enemy});
        if (!m_isShieldUp && CanPlay() && !enemy->IsCasting() && !enemy->myAnim->IsTag("attack")) PlaySkill();
    }
    void Expire() {
        m_isShieldUp = false;
        enemy->RemoveAllEffects(EffectId::DORMUND_SHIELD);  // the effect began after this timer and would outlast it
    }
    bool m_isShieldUp = false;
};
REGISTER_COMPONENT(KingDormundSkill2)
