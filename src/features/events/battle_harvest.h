#pragma once
#include "base/saved_fields.h"
#include "design/maps/event_map_data.h"

struct BattleResult;

// What won battles have brought during an event, until the player fetches it. Only the first battles of a day count.
class BattleHarvest {
public:
    static constexpr int BATTLES_A_DAY = 5;
    void DescribeSaved(SavedFields& saved) { saved("01", m_waiting), saved("02", m_battles); }

    // 0: nothing. One table puts maps into groups; the other says what each number of stars is worth there.
    static int Worth(const BattleResult& battle, const Rows<GroupIdMapData>& groups,
                     const Rows<GiftDropOnMapEventData>& drops);
    bool IsDayFull() const { return m_battles >= BATTLES_A_DAY; }
    void Bring(int number) { m_waiting += number, ++m_battles; }
    int Waiting() const { return m_waiting; }
    int BattlesToday() const { return m_battles; }
    void BeginDay() { m_battles = 0; }
    int Fetch() { return std::exchange(m_waiting, 0); }

private:
    int m_waiting = 0, m_battles = 0;
};
