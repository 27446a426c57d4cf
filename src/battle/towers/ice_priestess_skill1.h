#pragma once
#include "engine/engine.h"

class BaseUnit;
class IcePriestessMageTower;
class IcePriestessSkill1Data;

// The white silence: each enemy who comes into the priestess's range adds to a charge, which the tower's icicles show.
// Full, it bursts over the whole range. What is above the full charge is lost.
class IcePriestessSkill1 : public Component {
public:
    void Init(IcePriestessMageTower& tower);  // a new life of the tower
    void OnUpgrade();
    void AddCharge(BaseUnit* enemy);
    float ChargeFraction() const { return m_chargeFraction; }  // 0 to 1

private:
    const IcePriestessSkill1Data* FindSkillData() const;
    size_t Level() const;
    void SetChargeFraction(float part);
    void Explode();
    void DealDamage(BaseUnit* unit);
    Ref<IcePriestessMageTower> m_tower;
    float m_charge = 0, m_chargeFraction = 0;
};
