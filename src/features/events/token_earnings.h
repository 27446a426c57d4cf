#pragma once
#include "base/saved_fields.h"
#include "design/maps/event_map_data.h"

struct BattleResult;

// Tokens won in battles during an event, until the player collects them. Only the first battles of a day count.
class TokenEarnings {
public:
    static constexpr int BATTLES_PER_DAY = 5;
    void DescribeSaved(SavedFields& saved) { saved("01", m_uncollected), saved("02", m_battlesToday); }

    // The tokens that a battle brings. `groups` assigns maps to groups; `drops` has each group's tokens by stars.
    static int TokensFor(const BattleResult& battle, const Rows<EventMapData>& groups,
                         const Rows<EventMapRewardData>& drops);
    bool IsDailyLimitReached() const { return m_battlesToday >= BATTLES_PER_DAY; }
    void AddBattle(int tokens) {
        m_uncollected += tokens;
        ++m_battlesToday;
    }
    int Uncollected() const { return m_uncollected; }
    int BattlesToday() const { return m_battlesToday; }
    void BeginDay() { m_battlesToday = 0; }
    int Collect() { return std::exchange(m_uncollected, 0); }
    void SetUncollected(int tokens) { m_uncollected = tokens; }

private:
    int m_uncollected = 0, m_battlesToday = 0;
};
