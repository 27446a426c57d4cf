#pragma once
#include "ids/effect_id.h"
#include "shooting_hero.h"

// Ottoline. Long ways she does not walk: she steps into her book and comes out of it there. A skill that is ordered
// between the pages waits until she has arrived. While her first one is being aimed she already reads from the book.
class Ottoline : public ShootingHero {
public:
    EffectId::Value teleportEffect{};
    FIELDS(ShootingHero, teleportEffect)
    OPERATIONS(ShootingHero, StepOut, Arrive)

    bool isLastChargeSpent = false;  // she closes the book after it
    void StepOut();
    void Arrive();

    void Init() override;
    void UpdateManually() override;
    void Move(const Vec3& position, HeroMoveType type) override;
    void OnCancelCombat() override;
    void Skill(const Vec3& position) override;
    void SelectSkillHero() override;
    void CancelSelectSkillHero() override;
    void OnLastChargeSpent() override;
    bool CheckCanAutoSelectSkill() const override { return !isDead && !IsTeleporting(); }

private:
    bool IsTeleporting() const;
    void Read();
    void SpeakAgain() { m_isQuiet = false; }
    bool m_isQuiet = false, m_readsOnArrival = false;
};
