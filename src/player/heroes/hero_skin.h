#pragma once
#include "player/record.h"

// The skins of one hero. Skin 0 is everybody's.
class HeroSkin : public Record {
public:
    std::vector<int> list;  // owned
    void DescribeSaved(SavedFields& saved) override;
    void InsertData(Record* stored) override;

    void AddSkin(int skinId);
    bool SetSkinSelected(int skinId);  // false: he does not own it
    int SkinSelected() const { return _skinSelected; }
    bool CheckOwnerSkin(int skinId) const { return std::ranges::find(list, skinId) != list.end(); }

    const std::vector<int>& ListNewSkin() const { return _listNewSkin; }  // the player has not looked at them yet
    bool IsNewSkin(int skinId) const { return std::ranges::find(_listNewSkin, skinId) != _listNewSkin.end(); }
    int GetCountNewSkin() const { return int(_listNewSkin.size()); }
    void HasSeeSkin(int skinId) { std::erase(_listNewSkin, skinId); }

private:
    int _skinSelected = 0;
    std::vector<int> _listNewSkin;
};
