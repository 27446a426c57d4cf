#include "last_team.h"

void LastTeam::SetSlotHeroId(SlotType slotType, int heroId) {
    if (heroId >= 0) std::ranges::replace(m_slots, heroId, -1);
    if (IsValidSlot(slotType)) m_slots[size_t(slotType)] = heroId;
}

int LastTeam::GetSlotHeroId(SlotType slotType) const { return IsValidSlot(slotType) ? m_slots[size_t(slotType)] : -1; }
