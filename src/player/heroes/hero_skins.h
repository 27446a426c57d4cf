#pragma once
#include "player/record.h"

// The skins of one hero. The player always owns skin 0.
class HeroSkins : public Record {
public:
    std::vector<int> owned;
    void DescribeSaved(SavedFields& saved) override;

    void AddSkin(int skinId);
    bool Select(int skinId);  // false if the player does not own the skin
    int Selected() const { return m_selected; }
    bool OwnsSkin(int skinId) const { return std::ranges::find(owned, skinId) != owned.end(); }

    bool IsNewSkin(int skinId) const { return std::ranges::find(m_newSkins, skinId) != m_newSkins.end(); }
    void MarkEquipped(int skinId) { std::erase(m_newSkins, skinId); }

private:
    int m_selected = 0;
    std::vector<int> m_newSkins;  // not selected since the player got them
};
