#pragma once
#include "ids/effect_id.h"
#include "shooting_hero.h"

// Ottoline. Long ways she does not walk: she steps into her book and comes out of it there. A skill that is ordered
// between the pages waits until she has arrived. While her first one is being aimed she already reads from the book.
class Ottoline : public ShootingHero {
public:
    EffectId::Value teleportEffect{};
    FIELDS(ShootingHero, teleportEffect)
    OPERATIONS(ShootingHero, Teleport, EndTeleport)

    bool isLastChargeSpent = false;  // she closes the book after it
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
