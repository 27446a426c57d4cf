#pragma once
#include "battle/missiles/base_bullet.h"

class BaseEnemy;

// Sends whoever walks into it back to the start of his lane, but neither bosses nor those who fly.
class SpaceHole : public BaseBullet {
public:
    void Init(float duration);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void Close();
    Routine Teleporting(PooledRef<BaseEnemy> enemy);
};
