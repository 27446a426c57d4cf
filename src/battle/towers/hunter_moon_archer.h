#pragma once
#include "archer.h"

class BaseBullet;

// An archer whose arrows may explode. The tower's second skill lets both archers shoot at the same time, but the second
// archer then deals less damage.
class HunterMoonArcher : public Archer {
public:
    OPERATIONS(Archer, LobExplosiveArrow)
    int archerIndex = 0;
    void LobExplosiveArrow();
    float DamageBeforeArmor(const Hit& hit) override;

protected:
    std::string ChooseAttackClip() override;

private:
    void HandleOnFlyFinish(BaseBullet* bullet);
};
