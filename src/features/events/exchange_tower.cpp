#include "exchange_tower.h"

int ExchangeTower::Count(int floor, int row) const {
    const auto rows = m_exchanged.find(floor);
    if (rows == m_exchanged.end()) return 0;
    const auto count = rows->second.find(row);
    return count == rows->second.end() ? 0 : count->second;
}

void ExchangeTower::Add(int floor, int row) {
    ++m_exchanged[floor][row];
    m_highest = std::max(m_highest, floor + 1);
}
