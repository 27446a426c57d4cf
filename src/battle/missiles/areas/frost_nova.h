#pragma once
#include "battle/missiles/base_bullet.h"

// Ground that freezes whoever comes onto it, for as long as it lasts.
class FrostNova : public BaseBullet {
public:
    // Its size is that of its object. Those who stand there at first also lose armor, resistance and health.
    void Init(float freezeTime, float armorReduction = 0, float resistanceReduction = 0, float damagePerSec = 0);

protected:
    void OnTouch(BaseUnit& unit) override;
    void PoolReset() override;

private:
    void Weaken();
    void Fade();
    float m_freezeTime = 0, m_armorReduction = 0, m_resistanceReduction = 0, m_damagePerSec = 0;
    std::vector<PooledRef<BaseUnit>> m_victims;
};
