#include "last_team.h"

void LastTeam::WriteSlot(SlotType slotType, int heroId) {
    if (IsValidSlot(slotType)) m_slots[size_t(slotType)] = heroId;
}

void LastTeam::SetSlotHeroId(SlotType slotType, int heroId) {
    WriteSlot(slotType, heroId);
    if (heroId >= 0) RemoveFromOtherSlots(slotType, heroId);
}

int LastTeam::GetSlotHeroId(SlotType slotType) const { return IsValidSlot(slotType) ? m_slots[size_t(slotType)] : -1; }

void LastTeam::RemoveFromOtherSlots(SlotType keptSlot, int heroId) {
    for (size_t i = 0; i < m_slots.size(); ++i)
        if (i != size_t(keptSlot) && m_slots[i] == heroId) m_slots[i] = -1;
}
