#pragma once
#include "base/sound/sound_choice.h"
#include "ids/effect_id.h"
#include "shooting_hero.h"

// The heroine Ottoline, who teleports over long distances. A skill that is ordered during a teleport waits until she
// has arrived. She begins to channel the player's skill as soon as the player aims.
class Ottoline : public ShootingHero {
public:
    EffectId::Value teleportEffect{};
    SoundChoice teleportSound;  // on arrival
    FIELDS(ShootingHero, teleportEffect, teleportSound)
    OPERATIONS(ShootingHero, Teleport, EndTeleport)

    bool isLastChargeSpent = false;  // the next throw is the last one and ends the channelling
    void Teleport();
    void EndTeleport();

    void Init() override;
    void UpdateManually() override;
    void Move(const Vec3& position, PathType type) override;
    void CancelCombat() override;
    void Stun(float time) override;
    void OrderSkill(const Vec3& position) override;
    void StartAiming() override;
    void CancelAiming() override;
    void OnLastChargeSpent() override;
    bool CanAutoSelectSkill() const override { return !isDead && !IsTeleporting(); }

private:
    bool IsTeleporting() const;
    void StartChannelling();
    void UnmuteVoice() { m_isVoiceMuted = false; }
    bool m_isVoiceMuted = false, m_channelsOnArrival = false;
};
