#pragma once
#include "base_tower.h"
#include "battle/units/detection_range.h"

// A tower that looks for enemies itself. It keeps its target until that has left the circle or fallen, then takes
// whoever has been there longest. It begins one shot each `attackSpeed` seconds; a stun holds it, but not its clock.
class ShootingTower : public BaseTower, public IUpdatable {
public:
    void InitTower(TowerSlot* point) override;
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void UpdateManually() override;
    void UpdateAttackRange() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    virtual bool CanAttack() const { return canAttack && !IsStunned(); }
    virtual void BeginAttack() = 0;  // at `target`
    void StartAttackInterval() { DelayAttack(attackInterval); }
};
