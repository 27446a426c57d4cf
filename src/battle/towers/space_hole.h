#pragma once
#include "battle/missiles/base_bullet.h"

class BaseEnemy;

// A hole in the road that sends enemies back to the start of their lane. Ignores bosses and flying enemies.
class SpaceHole : public BaseBullet {
public:
    void Init(float duration);
    static bool CanTeleport(const BaseUnit& unit) {
        return !unit.IsType(UnitType::BOSS) && !unit.IsType(UnitType::FLY);
    }

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void Close();
    Routine Teleporting(PooledRef<BaseEnemy> enemy);
};
