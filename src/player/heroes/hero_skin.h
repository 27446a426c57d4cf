#pragma once
#include "player/record.h"

// The skins of one hero. Skin 0 is everybody's.
class HeroSkin : public Record {
public:
    std::vector<int> list;  // owned
    void DescribeSaved(SavedFields& saved) override;

    void AddSkin(int skinId);
    bool SetSkinSelected(int skinId);  // false: he does not own it
    int SkinSelected() const { return m_skinSelected; }
    bool CheckOwnerSkin(int skinId) const { return std::ranges::find(list, skinId) != list.end(); }

    bool IsNewSkin(int skinId) const { return std::ranges::find(m_listNewSkin, skinId) != m_listNewSkin.end(); }
    int GetCountNewSkin() const { return int(m_listNewSkin.size()); }
    void SetWorn(int skinId) { std::erase(m_listNewSkin, skinId); }

private:
    int m_skinSelected = 0;
    std::vector<int> m_listNewSkin;  // never worn
};
