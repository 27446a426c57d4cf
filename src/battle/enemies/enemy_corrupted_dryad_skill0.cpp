#include "base_enemy_skill.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/damage_taken_effect.h"
#include "ids/effect_id.h"

// The dryad grows thorns when she is damaged. For a while the thorns reduce physical damage. Until the cooldown ends,
// they also return a share of that damage to the attacker.
class EnemyCorruptedDryadSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, GrowThorns)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_isThorny = false;
    }
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !m_isThorny && enemy->health < enemy->maxHealth; }
    void PlaySkill() override {
        StartClip("skill0", 0);
        auto* shield = EffectSpawner::GetEffect<DamageTakenEffect>(EffectId::REDUCE_TAKE_DAMAGE_ATTACK);
        shield->SetDamageTakenChange(enemy, -data.Ratio(), data.time, DamageChangeType::PHYSICS);
        shield->Init();
        Invoke<&EnemyCorruptedDryadSkill0::EndThorns>(data.cooldown);
    }
    void GrowThorns() {
        m_isThorny = true;
        auto* thorns = EffectSpawner::GetEffect<StatusEffect>(EffectId::ENEMY_DRYAD_EFFECT_BUFF);
        thorns->SetData(enemy, 0);  // 0: until EndThorns removes it
        thorns->Init();
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onTakeDamage.Add<&EnemyCorruptedDryadSkill0::HandleOnTakeDamage>(this);
    }

private:
    void HandleOnTakeDamage(const Hit& hit) {
        if (hit.damage <= 0 || enemy->isDead) return;
        if (m_isThorny && hit.damageType == DamageType::PHYSICS && hit.attacker && hit.attacker->CanTakeDamage())
            hit.attacker->ReceiveAttack(
                {data.Ratio1() * hit.damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME, enemy});
        if (CanPlay()) PlaySkill();
    }
    void EndThorns() {
        m_isThorny = false;
        enemy->RemoveEffect(EffectId::ENEMY_DRYAD_EFFECT_BUFF);
    }
    bool m_isThorny = false;
};
REGISTER_COMPONENT(EnemyCorruptedDryadSkill0)
