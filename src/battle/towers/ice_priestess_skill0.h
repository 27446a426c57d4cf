#pragma once
#include "picture/effect.h"

class BaseUnit;
class IcePriestessMageTower;
class IcePriestessSkill0Data;
class RangeUnit;

// The cold hymn. It reaches as far as the priestess and is sung in pulses; what a pulse does lasts until after the
// next.
class IcePriestessSkill0 : public Component {
public:
    int towerAura = 269;  // the effect that shows how far it reaches
    FIELDS(Component, towerAura)

    void Init(IcePriestessMageTower& tower);  // a new life of the tower
    void OnUpgrade();
    void UpdateRanged(float attackRange);
    void OnSell();

private:
    void OnCreate() override;
    const IcePriestessSkill0Data* Learnt() const;
    size_t Level() const;
    void ApplyEffect();
    void DecreaseDefense(BaseUnit& unit);
    void HealthUnit(BaseUnit& unit);
    void IncreaseAttackSpeed(BaseUnit& unit);
    void DecreaseMovementSpeed(BaseUnit* unit);
    Ref<IcePriestessMageTower> m_tower;
    Ref<RangeUnit> m_range;  // found among the tower's children
    LifeRef<Effect> m_aura;
};
