#pragma once

// How often the player can cast a hero's skill.
struct ChargeRules {
    float cooldown = 0;  // seconds until one charge returns
    float maxCharges = 1;
    float useInterval = 0;  // seconds between two casts while charges are left
};

// The charges of the player's skill. Each cast spends one; they return one after the other.
class SkillCharges {
public:
    void Reset(const ChargeRules& rules);  // with all charges
    int Count() const;
    int Max() const;
    bool IsReady() const { return SecondsLeft() <= 0 && Count() > 0; }
    float SecondsLeft() const;   // until the next cast
    float FractionLeft() const;  // of the current wait
    // Of the wait for the next charge; 0 with all charges.
    float FractionLeftToNextCharge() const;
    void Spend();
    void ReduceCooldownTo(float seconds);  // does nothing if less is left
    void RefillAfter(float seconds);       // all charges return after this time

private:
    ChargeRules m_rules;
    int m_count = 1;         // charges left at m_countTime; Count adds those returned since
    double m_countTime = 0;  // in battle time
    double m_readyTime = 0;  // when the next cast is possible, in battle time
    float m_cooldown = 0;    // full length of the current wait
};
