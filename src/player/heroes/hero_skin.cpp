#include "hero_skin.h"

void HeroSkin::DescribeSaved(SavedFields& saved) {
    saved("00", list), saved("01", m_skinSelected), saved("02", m_listNewSkin);
}

void HeroSkin::AddSkin(int skinId) {
    if (CheckOwnerSkin(skinId)) return;
    list.push_back(skinId);
    if (skinId != 0 && !IsNewSkin(skinId)) m_listNewSkin.push_back(skinId);
}

bool HeroSkin::SetSkinSelected(int skinId) {
    if (!CheckOwnerSkin(skinId)) return false;
    m_skinSelected = skinId;
    return true;
}
