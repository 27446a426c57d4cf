#pragma once
#include "base_tower.h"
#include "battle/units/detection_range.h"

// A tower that attacks enemies in range. It keeps its target until the target dies or leaves the range, then chooses
// the enemy that has been in range longest. It attacks once every `attackInterval` seconds. A stun prevents attacks but
// does not pause the cooldown.
class ShootingTower : public BaseTower, public IUpdatable {
public:
    void InitTower(TowerSlot* slot) override;
    void OnUnitEnteredRange(BaseUnit* enemy) override;
    void OnUnitLeftRange(BaseUnit* enemy) override;
    void UpdateManually() override;
    void UpdateAttackRange() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    virtual bool IsFreeToAttack() const { return canAttack && !IsStunned(); }
    virtual void BeginAttack() = 0;  // at `target`
    void StartAttackInterval() { DelayAttack(attackInterval); }
};
