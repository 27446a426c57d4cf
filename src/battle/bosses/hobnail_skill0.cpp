#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// A roar that hurts and stuns everybody on the ground around him. The first comes late: he tries his fists before.
class HobnailSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, ReadySkill0)

    void SetData(const SkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_hasTried = false;
    }
    bool CheckCondition() override {
        if (!isReady) return false;
        if (!std::exchange(m_hasTried, true)) {
            StartCooldown();
            return false;
        }
        return !enemy->FoesWithin(data.range).empty();
    }
    void PlaySkill() override { StartClip("skill0"); }
    void ReadySkill0() {
        enemy->PlaySkillSound(0);
        Effect::Show(EffectId::ROAR, enemy->EffectHeadPoint()).FaceRight(enemy->IsFacingRight());
        Effect::Show(EffectId::AROUND_DUST, enemy->Position()).Fill(data.range);
        for (BaseUnit* unit : enemy->FoesWithin(data.range)) {
            if (unit->IsType(UnitType::FLY)) continue;
            unit->EventGetAttacked({data.value, DamageType::PHYSICS, AttackType::MELEE, enemy});
            if (unit->isDead) continue;
            if (unit->target == enemy.Get()) unit->OnCancelCombat();
            Afflict::Stun(*unit, data.time);
        }
    }

private:
    bool m_hasTried = false;
};
REGISTER_COMPONENT(HobnailSkill0)
