#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/unit_animation.h"

// A soldier and an enemy that only pretend to fight. The soldier wins when the player wins the battle, if not earlier.
class MockFight : public Component {
public:
    Ref<UnitAnimation> soldierAnim, enemyAnim;
    SoundChoice swingSound, dieSound;
    FIELDS(Component, soldierAnim, enemyAnim, swingSound, dieSound)
    OPERATIONS(Component, PlaySwingSound)
    void PlaySwingSound() { swingSound.Play(); }
    void Win();
    void Rest();  // the soldier sits down, and a little later both figures vanish

protected:
    void OnStart() override;

private:
    void SoldierAttack();
    void EnemyAttack();
    void HandleFinishGame(bool isVictory);
    void Vanish();
    void SetOpacity(float opacity);
};
