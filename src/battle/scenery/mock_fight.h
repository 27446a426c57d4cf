#pragma once
#include "battle/units/unit_animation.h"

// A soldier and an enemy that only pretend to fight. The soldier wins when the player wins the battle.
class MockFight : public Component {
public:
    Ref<UnitAnimation> soldierAnim, enemyAnim;
    std::string dieSound;
    FIELDS(Component, soldierAnim, enemyAnim, dieSound)
    OPERATIONS(Component, PlaySwingSound)
    void PlaySwingSound();
    void Win();

protected:
    void OnStart() override;

private:
    void SoldierAttack();
    void EnemyAttack();
    void HandleFinishGame(bool isVictory);
};
