#include "exchange_tower.h"

int ExchangeTower::CountExchanged(int floor, int row) const {
    const auto rows = m_exchanged.find(floor);
    if (rows == m_exchanged.end()) return 0;
    const auto count = rows->second.find(row);
    return count == rows->second.end() ? 0 : count->second;
}

void ExchangeTower::AddExchange(int floor, int row) {
    ++m_exchanged[floor][row];
    m_highestOpenFloor = std::max(m_highestOpenFloor, floor + 1);
}
