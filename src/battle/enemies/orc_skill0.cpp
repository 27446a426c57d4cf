#include "base_enemy_skill.h"
#include "ids/effect_id.h"

// The orc rages below 80% health: for a while it deals more damage, and attacks and walks faster.
class OrcSkill0 : public BaseEnemySkill {
public:
    EffectId::Value rageEffect{};  // shown above the head
    FIELDS(BaseEnemySkill, rageEffect)
    OPERATIONS(BaseEnemySkill, StartRage)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        CancelInvoke<&OrcSkill0::Expire>();
        Expire();  // the pooled enemy may have reached the exit in rage
    }
    bool CanPlay() override { return isReady && !m_isRaging && enemy->health < 0.8f * enemy->maxHealth; }
    void PlaySkill() override { StartClip("switch"); }
    void StartRage() {
        if (enemy->isDead) return;
        m_isRaging = true;
        const float faster = 1 - 1 / (1 + data.Ratio());  // the share by which attacks become shorter
        ChangeStats(1 + data.Ratio(), 1 + faster);
        enemy->myAnim->tint = {255, 150, 120};
        enemy->PlaySkillSound(0);
        m_shownEffect = &Effect::Show(rageEffect, enemy->EffectHeadPoint());
        m_shownEffect->Follow(enemy->GetNode(), enemy->HeightRatio());
        Invoke<&OrcSkill0::Expire>(data.time);
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onGetKilled.Add<&OrcSkill0::HandleOnGetKilled>(this);
    }

private:
    void Expire() {
        if (!std::exchange(m_isRaging, false)) return;
        ChangeStats(1, 1);
        enemy->myAnim->tint = {};
        if (Effect* effect = m_shownEffect) effect->End();
    }
    void HandleOnGetKilled(const Hit&) { Expire(); }
    void ChangeStats(float attackFactor, float speedFactor) {
        enemy->minDamage.Multiply(this, attackFactor);
        enemy->maxDamage.Multiply(this, attackFactor);
        enemy->SpeedUpAttacks(this, attackFactor);
        enemy->ChangeMoveSpeed(this, speedFactor);
    }
    bool m_isRaging = false;
    PooledRef<Effect> m_shownEffect;
};
REGISTER_COMPONENT(OrcSkill0)
