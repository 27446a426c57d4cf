#pragma once
#include "base/types/hero_type.h"
#include "hero_skins.h"
#include "player/runes/rune_bag.h"
#include "player/section.h"

class BaseItem;
enum class ItemType;

// The heroes' skins and runes. Every hero owns skin 0.
class HeroEquipment : public Section {
public:
    HeroEquipment() : Section("assetsory_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_runes), saved("01", m_skins); }
    void InitData() override { m_runes.InitData(); }
    void ApplyStored(Record* stored) override;
    void RefreshData() override { m_runes.RefreshData(); }

    RuneBag& Runes() { return m_runes; }
    HeroSkins& GetSkins(int heroId);
    void AddSkin(int heroId, int skinId) { GetSkins(heroId).AddSkin(skinId); }
    int SelectedSkin(int heroId);  // 0 if this version of the game does not have the selected skin
    bool SelectSkin(int heroId, int skinId) { return GetSkins(heroId).Select(skinId); }
    bool OwnsSkin(int heroId, int skinId) { return GetSkins(heroId).OwnsSkin(skinId); }
    bool OwnsSkin(HeroType heroType, int skinId) { return OwnsSkin(int(heroType), skinId); }
    bool OwnsSkin(ItemType skinType, int skinId);           // false for items that are not skins
    std::vector<std::shared_ptr<BaseItem>> MissingSkins();  // all that the player does not own yet
    bool IsNewSkin(int heroId, int skinId) { return GetSkins(heroId).IsNewSkin(skinId); }

private:
    RuneBag m_runes;
    std::map<int, HeroSkins> m_skins;
};
