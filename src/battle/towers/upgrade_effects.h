#pragma once
#include "battle/units/base_unit.h"

class Archer;
class BaseTower;
class Soldier;

// Applies the silver upgrades that are more than stats, such as ignored armor, poison and stuns, to towers and
// soldiers. Each object gets them once, when it is created. Towers are created anew for every battle.
class UpgradeEffects : public Component {
protected:
    void OnCreate() override;

private:
    void HandleTowerObjectCreated(BaseTower* tower);
    void HandleSoldierObjectCreated(Soldier* soldier);
    void UpgradeArcher(Archer& archer);
    void PoisonAttack(const Hit& hit);
    void ReduceArmor(const Hit& hit);
    void StunAttack(const Hit& hit);
    void AddMagicDamage(const Hit& hit);
};
