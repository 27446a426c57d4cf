#pragma once
#include "battle/units/detection_range.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

class IcePriestessMageTower;
class IcePriestessSkill0Data;

// An aura with the tower's attack range, applied in pulses. The effects of a pulse last slightly longer than the
// interval between two pulses.
class IcePriestessSkill0 : public Component {
public:
    EffectId::Value towerAura = EffectId::COLD_HYMN;  // shows the aura's range
    Ref<DetectionRange> range;                        // detects allies and enemies
    FIELDS(Component, towerAura, range)

    void Init(IcePriestessMageTower& tower);  // whenever the tower is built
    void OnUpgrade();
    void SetRange(float attackRange);
    void Reset();

private:
    const IcePriestessSkill0Data* FindSkillData() const;
    size_t Level() const;
    void ApplyEffect();
    void DecreaseDefense(BaseUnit& unit);
    void HealUnit(BaseUnit& unit);
    void IncreaseAttackSpeed(BaseUnit& unit);
    void DecreaseMovementSpeed(BaseUnit* unit);
    Ref<IcePriestessMageTower> m_tower;
    PooledRef<Effect> m_aura;
};
