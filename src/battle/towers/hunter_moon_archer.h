#pragma once
#include "archer.h"

class BaseBullet;

// Some of his shots explode where they come down. When both hunters of a tower shoot at once, the second hits less
// hard.
class HunterMoonArcher : public Archer {
public:
    OPERATIONS(Archer, LobExplosiveArrow)
    int archerIndex = 0;
    void LobExplosiveArrow();
    float DamageBeforeArmour(const Hit& hit) override;

protected:
    std::string ChooseAttackClip() override;

private:
    void HandleOnFlyFinish(BaseBullet* bullet);
};
