#include "last_team.h"

void LastTeam::SetHeroId(SlotType slotType, int heroId) {
    if (Exists(slotType)) m_slots[size_t(slotType)] = heroId;
}

void LastTeam::SetSlotHeroId(SlotType slotType, int heroId) {
    SetHeroId(slotType, heroId);
    if (heroId >= 0) CheckRemoveHero(slotType, heroId);
}

int LastTeam::GetSlotHeroId(SlotType slotType) const { return Exists(slotType) ? m_slots[size_t(slotType)] : -1; }

void LastTeam::CheckRemoveHero(SlotType slotIgnore, int heroId) {
    for (size_t i = 0; i < m_slots.size(); ++i)
        if (i != size_t(slotIgnore) && m_slots[i] == heroId) m_slots[i] = -1;
}
