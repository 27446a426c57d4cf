#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// A roar that damages and stuns all ground units around the boss. The cooldown also runs before the first roar, so that
// the fight begins with ordinary attacks.
class HobnailSkill0 : public BaseEnemySkill {
public:
    EffectId::Value roarEffect{}, circle{};
    FIELDS(BaseEnemySkill, roarEffect, circle)
    OPERATIONS(BaseEnemySkill, Roar)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_hasDelayedFirst = false;
    }
    bool CanPlay() override {
        if (!isReady) return false;
        if (m_hasDelayedFirst) return !enemy->OpponentsWithin(data.range).empty();
        m_hasDelayedFirst = true;
        StartCooldown();
        return false;
    }
    void PlaySkill() override { StartClip("skill0"); }
    void Roar() {
        enemy->PlaySkillSound(0);
        Effect::Show(roarEffect, enemy->EffectHeadPoint()).SetFacingRight(enemy->IsFacingRight());
        Effect::Show(circle, enemy->Position()).FillCircle(data.range);
        for (BaseUnit* unit : enemy->OpponentsWithin(data.range)) {
            if (unit->IsType(UnitType::FLY)) continue;
            unit->ReceiveAttack({data.value, DamageType::PHYSICS, AttackType::MELEE, enemy});
            if (unit->isDead) continue;
            if (unit->target == enemy.Get()) unit->CancelCombat();
            Afflict::Stun(*unit, data.time);
        }
    }

private:
    bool m_hasDelayedFirst = false;
};
REGISTER_COMPONENT(HobnailSkill0)
