#pragma once
#include "battle/units/range.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

class IcePriestessMageTower;
class IcePriestessSkill0Data;

// The cold hymn. It reaches as far as the priestess and is sung in pulses; what a pulse does lasts until after the
// next.
class IcePriestessSkill0 : public Component {
public:
    EffectId::Value towerAura = EffectId::COLD_HYMN;  // shows how far it reaches
    Ref<Range> range;                                 // meets friends and foes
    FIELDS(Component, towerAura, range)

    void Init(IcePriestessMageTower& tower);  // a new life of the tower
    void OnUpgrade();
    void UpdateRanged(float attackRange);
    void OnSell();

private:
    const IcePriestessSkill0Data* Learnt() const;
    size_t Level() const;
    void ApplyEffect();
    void DecreaseDefense(BaseUnit& unit);
    void HealthUnit(BaseUnit& unit);
    void IncreaseAttackSpeed(BaseUnit& unit);
    void DecreaseMovementSpeed(BaseUnit* unit);
    Ref<IcePriestessMageTower> m_tower;
    LifeRef<Effect> m_aura;
};
