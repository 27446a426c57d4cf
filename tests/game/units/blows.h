#pragma once
#include "battle/units/damage_news.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

// All that is felt in a fight from now on: from everybody, or from one alone, and of one kind.
struct Blows : Engine::Tracked {
    std::vector<float> felt;
    std::vector<double> when;

    explicit Blows(const BaseUnit* by = nullptr, std::optional<AttackType> kind = {}) : m_by(by), m_kind(kind) {
        DamageNews::Taken.Add<&Blows::Note>(this);
    }
    // Those that were so hard, give or take a little.
    int Count(float damage, float margin = 0.15f) const {
        return int(std::ranges::count_if(felt, [=](float one) { return std::abs(one - damage) <= margin; }));
    }
    float Hardest() const { return felt.empty() ? 0 : *std::ranges::max_element(felt); }

private:
    void Note(const Hit& hit) {
        if ((m_by && hit.attacker != m_by) || hit.kind != m_kind.value_or(hit.kind)) return;
        felt.push_back(hit.damage);
        when.push_back(World::Get().clock.now);
    }
    const BaseUnit* const m_by;
    const std::optional<AttackType> m_kind;
};
