#include "base_enemy_skill.h"
#include "ids/effect_id.h"

// Hits all units around the enemy, and stuns them if the skill's data has a stun time.
class AreaStrikeSkill : public BaseEnemySkill {
public:
    std::string clip = "skill0";
    EffectId::Value effect{};
    bool hitsFlyers = false;
    float immortalTime = 0;  // seconds from the start of the skill
    FIELDS(BaseEnemySkill, clip, effect, hitsFlyers, immortalTime)
    OPERATIONS(BaseEnemySkill, StrikeAll)

    bool CanPlay() override {
        return BaseEnemySkill::CanPlay() && enemy->target &&
               float(enemy->OpponentsWithin(data.range).size()) >= data.stack;
    }
    void PlaySkill() override {
        if (immortalTime > 0) enemy->SetImmortalFor(immortalTime);
        StartClip(clip);
    }
    void StrikeAll() {
        enemy->PlaySkillSound(0);
        Effect::Show(effect, enemy->Position()).FillCircle(data.radius);
        for (BaseUnit* unit : enemy->OpponentsWithin(data.radius)) {
            if (!hitsFlyers && unit->IsType(UnitType::FLY)) continue;
            unit->ReceiveAttack({data.value, data.damageType, AttackType::AOE, enemy});
            if (data.time > 0) Afflict::Stun(*unit, data.time);
        }
    }
};
REGISTER_COMPONENT(AreaStrikeSkill)

// A second area strike for the same enemy. Clips call an operation by its class, so it needs a class of its own.
class SecondAreaStrikeSkill : public AreaStrikeSkill {};
REGISTER_COMPONENT(SecondAreaStrikeSkill)
