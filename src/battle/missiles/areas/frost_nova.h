#pragma once
#include "battle/missiles/base_bullet.h"

// An area that freezes the enemies that are inside or enter.
class FrostNova : public BaseBullet {
public:
    SoundChoice sound;
    FIELDS(BaseBullet, sound)
    // Enemies inside at the start also lose armor, resistance and health.
    void Init(float radius, float freezeTime, float armorReduction = 0, float resistanceReduction = 0,
              float damagePerSec = 0);

protected:
    void OnTouch(BaseUnit& unit) override;
    void PoolReset() override;

private:
    void Weaken();
    float m_freezeTime = 0, m_armorReduction = 0, m_resistanceReduction = 0, m_damagePerSec = 0;
    std::vector<PooledRef<BaseUnit>> m_victims;
};
