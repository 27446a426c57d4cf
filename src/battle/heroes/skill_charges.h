#pragma once

// How the skill that the player casts may be used.
struct ChargeRules {
    float cooldown = 0;  // seconds; with several charges, until one comes back
    float most = 1;      // charges
    float between = 0;   // seconds between two uses while there are charges
};

// The charges of that skill: they come back one by one.
class SkillCharges {
public:
    void Begin(const ChargeRules& rules);  // all are there
    int Count() const;
    int Most() const;
    bool IsReady() const { return SecondsLeft() <= 0 && Count() > 0; }
    float SecondsLeft() const;  // until he may cast again
    float PartLeft() const;     // of that wait
    void Spend();
    void ShortenTo(float seconds);  // what is left of a wait, if it is longer
    void Rest(float seconds);       // then he has all of them again

private:
    ChargeRules m_rules;
    int m_count = 1;      // at m_since; from then on the next one is on its way
    double m_since = 0;   // in the battle's time
    double m_freeAt = 0;  // no cast before
    float m_wait = 0;     // until then, when it began
};
