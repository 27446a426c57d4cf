#pragma once
#include "battle/units/detection_range.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

class IcePriestessMageTower;
class IcePriestessSkill0Data;

// The cold hymn. It reaches as far as the priestess and is sung in pulses; what a pulse does lasts until after the
// next.
class IcePriestessSkill0 : public Component {
public:
    EffectId::Value towerAura = EffectId::COLD_HYMN;  // shows how far it reaches
    Ref<DetectionRange> range;                        // meets friends and foes
    FIELDS(Component, towerAura, range)

    void Init(IcePriestessMageTower& tower);  // a new life of the tower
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
