#include "skill_charges.h"

static double Now() { return World::Get().clock.now; }

void SkillCharges::Begin(const ChargeRules& rules) {
    m_rules = rules;
    Rest(0);
}

int SkillCharges::Most() const { return std::max(int(m_rules.most), 1); }

int SkillCharges::Count() const {
    constexpr double kRounding = 1e-3;  // must not cost a frame
    if (m_count >= Most() || m_rules.cooldown <= 0) return Most();
    return std::min(Most(), m_count + int((Now() - m_since + kRounding) / double(m_rules.cooldown)));
}

float SkillCharges::SecondsLeft() const { return float(std::max(m_freeAt - Now(), 0.0)); }
float SkillCharges::PartLeft() const { return m_wait > 0 ? std::min(SecondsLeft() / m_wait, 1.0f) : 0; }

void SkillCharges::Spend() {
    const int count = Count();
    if (count >= Most()) m_since = Now();
    else m_since += double(count - m_count) * double(m_rules.cooldown);
    m_count = std::max(count - 1, 0);
    m_wait = m_count > 0 ? m_rules.between : std::max(float(m_since + double(m_rules.cooldown) - Now()), 0.0f);
    m_freeAt = Now() + double(m_wait);
}

void SkillCharges::ShortenTo(float seconds) {
    const float left = SecondsLeft();
    if (left <= seconds) return;
    const double earlier = double(left - seconds);
    m_freeAt -= earlier;
    if (Count() < 1) m_since -= earlier;  // he waits for the next charge
    m_wait = m_rules.cooldown;
}

void SkillCharges::Rest(float seconds) {
    m_count = Most();
    m_wait = seconds;
    m_freeAt = Now() + double(seconds);
}
