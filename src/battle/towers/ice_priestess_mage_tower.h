#pragma once
#include "mage_tower.h"

class IcePriestessSkill0;
class IcePriestessSkill1;

// A mage tower with two passive skills, which are components on the tower.
class IcePriestessMageTower : public MageTower {
public:
    void OnUnitEnteredRange(BaseUnit* enemy) override;
    void UpdateAttackRange() override;
    void UpgradeSkill(int skill) override;
    void ReturnToPool() override;

protected:
    void OnCreate() override;
    void OnInitTower() override;

private:
    Ref<IcePriestessSkill0> m_skill0;
    Ref<IcePriestessSkill1> m_skill1;
};
