#pragma once
#include "battle/units/base_unit.h"

class Archer;
class BaseTower;
class Soldier;

// Gives towers and soldiers what the upgrade tree adds beyond their numbers: shots through armor, poison, stuns. Each
// gets it once, when it is made; towers are made anew for every battle.
class UpgradeManager : public Component {
protected:
    void OnCreate() override;

private:
    void HandleTowerObjectCreated(BaseTower* tower);
    void HandleSoldierObjectCreated(Soldier* soldier);
    void Teach(Archer& archer);
    void PoisonAttack(float, DamageType, AttackType, BaseUnit*, BaseUnit* victim);
    void ReduceArmor(float, DamageType type, AttackType, BaseUnit*, BaseUnit* victim);
    void StunAttack(float, DamageType, AttackType, BaseUnit*, BaseUnit* victim);
    void AddMagicDamage(float, DamageType type, AttackType, BaseUnit* attacker, BaseUnit* victim);
};
