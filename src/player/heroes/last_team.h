#pragma once
#include "player/record.h"

enum class SlotType { SLOT0, SLOT1, SLOT2 };

// The heroes that the player last chose for the three slots in one game mode. -1 is an empty slot.
class LastTeam : public Record {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_slots[0]), saved("01", m_slots[1]), saved("02", m_slots[2]);
    }
    void InitData() override { m_slots = {-1, -1, -1}; }

    void SetSlotHeroId(SlotType slotType, int heroId);  // removes the hero from the other slots
    int GetSlotHeroId(SlotType slotType) const;

private:
    static bool IsValidSlot(SlotType slotType) { return size_t(slotType) < 3; }
    std::array<int, 3> m_slots{};
};
