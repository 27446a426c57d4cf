#pragma once
#include "ids/effect_id.h"
#include "shooting_hero.h"

// The heroine Ottoline, who teleports over long distances. A skill ordered during a teleport waits for the arrival.
// Ottoline channels the player's skill from the moment when the player starts to aim.
class Ottoline : public ShootingHero {
public:
    EffectId::Value teleportEffect{};
    FIELDS(ShootingHero, teleportEffect)
    OPERATIONS(ShootingHero, Teleport, EndTeleport)

    bool isLastChargeSpent = false;  // the next throw ends the channelling
    void Teleport();
    void EndTeleport();

    void Init() override;
    void UpdateManually() override;
    void Move(const Vec3& position, PathType type) override;
    void OnCancelCombat() override;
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
