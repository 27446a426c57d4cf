#include "setting_select_hero_data.h"

void SettingSelectHeroData::SetHeroId(SlotType slotType, int heroId) {
    if (Exists(slotType)) slots[size_t(slotType)] = heroId;
}

void SettingSelectHeroData::SetSlotHeroId(SlotType slotType, int heroId) {
    SetHeroId(slotType, heroId);
    if (heroId >= 0) CheckRemoveHero(slotType, heroId);
}

int SettingSelectHeroData::GetSlotHeroId(SlotType slotType) const {
    return Exists(slotType) ? slots[size_t(slotType)] : -1;
}

void SettingSelectHeroData::CheckRemoveHero(SlotType slotIgnore, int heroId) {
    for (size_t i = 0; i < slots.size(); ++i)
        if (i != size_t(slotIgnore) && slots[i] == heroId) slots[i] = -1;
}
