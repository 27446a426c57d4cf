#pragma once
#include "battle/missiles/base_bullet.h"
#include "ids/effect_id.h"

// Heals the player's units inside it. Units inside at the start also lose their debuffs and are immortal for a while.
class HealingWard : public BaseBullet {
public:
    EffectId::Value healing{}, halo{};  // on the units inside; the halo while they are immortal
    SoundChoice sound;
    FIELDS(BaseBullet, healing, halo, sound)
    void Init(float radius, float lifetime, float healPerSec, float immortalTime);

protected:
    void OnTouch(BaseUnit& unit) override;
    void OnLeave(BaseUnit& unit) override;

private:
    void StopGrantingImmortality() { m_grantsImmortality = false; }
    void Fade();
    float m_healPerSec = 0, m_immortalTime = 0;
    bool m_grantsImmortality = false;
};
