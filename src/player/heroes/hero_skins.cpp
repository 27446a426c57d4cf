#include "hero_skins.h"

void HeroSkins::DescribeSaved(SavedFields& saved) {
    saved("00", owned), saved("01", m_selected), saved("02", m_newSkins);
}

void HeroSkins::AddSkin(int skinId) {
    if (OwnsSkin(skinId)) return;
    owned.push_back(skinId);
    if (skinId != 0 && !IsNewSkin(skinId)) m_newSkins.push_back(skinId);
}

bool HeroSkins::Select(int skinId) {
    if (!OwnsSkin(skinId)) return false;
    m_selected = skinId;
    return true;
}
