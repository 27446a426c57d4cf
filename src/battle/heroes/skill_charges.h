#pragma once

// How the skill that the player casts may be used.
struct ChargeRules {
    float cooldown = 0;     // seconds; with several charges, until one comes back
    float maxCharges = 1;   // charges
    float useInterval = 0;  // seconds between two uses while there are charges
};

// The charges of that skill: they come back one by one.
class SkillCharges {
public:
    void Reset(const ChargeRules& rules);  // all are there
    int Count() const;
    int Max() const;
    bool IsReady() const { return SecondsLeft() <= 0 && Count() > 0; }
    float SecondsLeft() const;   // until he may cast again
    float FractionLeft() const;  // of that wait
    void Spend();
    void ReduceCooldownTo(float seconds);  // what is left of a wait, if it is longer
    void RefillAfter(float seconds);       // then he has all of them again

private:
    ChargeRules m_rules;
    int m_count = 1;         // at m_since; from then on the next one is on its way
    double m_countTime = 0;  // in the battle's time
    double m_readyTime = 0;  // no cast before
    float m_cooldown = 0;    // until then, when it began
};
