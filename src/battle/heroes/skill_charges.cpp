#include "skill_charges.h"

static double Now() { return World::Get().clock.now; }

void SkillCharges::Reset(const ChargeRules& rules) {
    m_rules = rules;
    RefillAfter(0);
}

int SkillCharges::Max() const { return std::max(int(m_rules.maxCharges), 1); }

int SkillCharges::Count() const {
    constexpr double kRounding = 1e-3;  // rounding errors must not delay a charge by a frame
    if (m_count >= Max() || m_rules.cooldown <= 0) return Max();
    return std::min(Max(), m_count + int((Now() - m_countTime + kRounding) / double(m_rules.cooldown)));
}

float SkillCharges::SecondsLeft() const { return float(std::max(m_readyTime - Now(), 0.0)); }
float SkillCharges::FractionLeft() const { return m_cooldown > 0 ? std::min(SecondsLeft() / m_cooldown, 1.0f) : 0; }

float SkillCharges::FractionLeftToNextCharge() const {
    const int count = Count();
    if (count >= Max()) return 0;
    return std::clamp(float(1 + count - m_count) - float(Now() - m_countTime) / m_rules.cooldown, 0.0f, 1.0f);
}

void SkillCharges::Spend() {
    const int count = Count();
    if (count >= Max()) m_countTime = Now();
    else m_countTime += double(count - m_count) * double(m_rules.cooldown);
    m_count = std::max(count - 1, 0);
    m_cooldown =
        m_count > 0 ? m_rules.useInterval : std::max(float(m_countTime + double(m_rules.cooldown) - Now()), 0.0f);
    m_readyTime = Now() + double(m_cooldown);
}

void SkillCharges::ReduceCooldownTo(float seconds) {
    const float remaining = SecondsLeft();
    if (remaining <= seconds) return;
    const double earlier = double(remaining - seconds);
    m_readyTime -= earlier;
    if (Count() < 1) m_countTime -= earlier;  // no charge is left, so the next one also comes earlier
    m_cooldown = m_rules.cooldown;
}

void SkillCharges::RefillAfter(float seconds) {
    m_count = Max();
    m_cooldown = seconds;
    m_readyTime = Now() + double(seconds);
}
