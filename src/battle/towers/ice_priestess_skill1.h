#pragma once
#include "engine/engine.h"

class BaseUnit;
class IcePriestessMageTower;
class IcePriestessSkill1Data;

// Each enemy that enters the tower's range adds to a charge, which the icicles on the tower show. When full, it
// explodes over the whole range and starts again from 0.
class IcePriestessSkill1 : public Component {
public:
    void Init(IcePriestessMageTower& tower);  // whenever the tower is built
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
