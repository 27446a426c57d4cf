#pragma once
#include "ids/effect_id.h"
#include "thrown_bullet.h"

// Lands where the target is expected and damages all enemies there, the target most. Killed tiny enemies explode.
class RockThrow : public ThrownBullet {
public:
    EffectId::Value bodyExplosion{};
    SoundChoice throwSound;
    FIELDS(ThrownBullet, bodyExplosion, throwSound)
    void Init(float damage, float radius, float flightTime, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnLand() override;
    virtual void Strike(BaseUnit& unit);
    float DamageTo(const BaseUnit& unit) const;
    void ExplodeBody(BaseUnit& unit) const;  // hides the corpse behind an explosion

private:
    float m_radius = 0;
};
