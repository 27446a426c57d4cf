#pragma once
#include "battle/units/base_unit.h"

class Archer;
class BaseTower;
class Soldier;

// Gives towers and soldiers what silver stars buy beyond their numbers: shots through armor, poison, stuns. Each
// gets it once, when it is made; towers are made anew for every battle.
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
