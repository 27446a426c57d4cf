#pragma once
#include "battle/missiles/base_bullet.h"

// A mine on the road. After a delay it explodes under the first ground unit, and damages and stuns all enemies nearby.
class LandMineBullet : public BaseBullet {
public:
    SoundChoice laySound, blastSound;  // blastSound begins with the fuse
    FIELDS(BaseBullet, laySound, blastSound)
    // `healthDamageFraction`: extra damage, as a share of the victim's full health. `killThreshold`: units with a
    // smaller share of their health left die at once, except for bosses.
    void SetData(const Vec3& position, float blastRadius, float triggerRadius, float damage, DamageType type,
                 float stunTime, float healthDamageFraction, float killThreshold);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void Arm();
    void Explode();
    void HitSurvivors();
    void KillIfWeak(BaseUnit* unit);
    float m_radius = 0, m_stunTime = 0, m_healthDamageFraction = 0, m_killThreshold = 0;
};
