#pragma once
#include "battle/units/health_events.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

// Records all damage from now on, or only that of one attacker or one type of attack.
struct DamageRecorder : Engine::Tracked {
    std::vector<float> damages;
    std::vector<double> times;

    explicit DamageRecorder(const BaseUnit* by = nullptr, std::optional<AttackType> kind = {})
        : m_attacker(by), m_attackType(kind) {
        HealthEvents::DamageTaken.Add<&DamageRecorder::OnDamageTaken>(this);
    }
    // How many hits dealt about this damage.
    int Count(float damage, float margin = 0.15f) const {
        return int(std::ranges::count_if(damages, [=](float one) { return std::abs(one - damage) <= margin; }));
    }
    float MaxDamage() const { return damages.empty() ? 0 : *std::ranges::max_element(damages); }

private:
    void OnDamageTaken(const Hit& hit) {
        if ((m_attacker && hit.attacker != m_attacker) || hit.attackType != m_attackType.value_or(hit.attackType))
            return;
        damages.push_back(hit.damage);
        times.push_back(World::Get().clock.now);
    }
    const BaseUnit* const m_attacker;
    const std::optional<AttackType> m_attackType;
};
