#pragma once
#include "archer.h"

class BaseBullet;

// Some of his shots explode where they come down. When both hunters of a tower shoot at once, the second hits less
// hard.
class HunterMoonArcher : public Archer {
public:
    OPERATIONS(Archer, HunterMoonAOEAttack)
    int archerIndex = 0;
    void HunterMoonAOEAttack();
    float DamageBeforeArmour(const Hit& hit) override;

protected:
    std::string ChooseShot() override;

private:
    void HandleOnFlyFinish(BaseBullet* bullet);
};
