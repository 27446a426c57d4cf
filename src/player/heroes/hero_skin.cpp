#include "hero_skin.h"

void HeroSkin::DescribeSaved(SavedFields& saved) {
    saved("00", list), saved("01", _skinSelected), saved("02", _listNewSkin);
}

void HeroSkin::InsertData(Record* stored) {
    const int selected = _skinSelected;
    Record::InsertData(stored);
    _skinSelected = selected;
    if (list.empty()) list.push_back(0);
}

void HeroSkin::AddSkin(int skinId) {
    if (CheckOwnerSkin(skinId)) return;
    list.push_back(skinId);
    if (skinId != 0 && !IsNewSkin(skinId)) _listNewSkin.push_back(skinId);
}

bool HeroSkin::SetSkinSelected(int skinId) {
    if (!CheckOwnerSkin(skinId)) return false;
    _skinSelected = skinId;
    return true;
}
