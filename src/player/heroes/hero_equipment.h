#pragma once
#include "base/types/hero_type.h"
#include "hero_skins.h"
#include "player/runes/rune_bag.h"
#include "player/section.h"

class BaseItem;
enum class ItemType;

// Skins of the heroes, and runes. A hero has his first skin from the moment that somebody asks for it.
class HeroEquipment : public Section {
public:
    HeroEquipment() : Section("assetsory_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_runes), saved("01", m_skins); }
    void InitData() override { m_runes.InitData(); }
    void ApplyStored(Record* stored) override;
    void RefreshData() override { m_runes.RefreshData(); }

    RuneBag& Runes() { return m_runes; }
    HeroSkins& GetOrCreateSkins(int heroId);
    HeroSkins& GetSkins(int heroId) { return GetOrCreateSkins(heroId); }
    void AddSkin(int heroId, int skinId) { GetOrCreateSkins(heroId).AddSkin(skinId); }
    int SelectedSkin(int heroId);  // the first where this game does not have the one he wears
    bool SelectSkin(int heroId, int skinId) { return GetOrCreateSkins(heroId).Select(skinId); }
    bool OwnsSkin(int heroId, int skinId) { return GetOrCreateSkins(heroId).OwnsSkin(skinId); }
    bool OwnsSkin(HeroType heroType, int skinId) { return OwnsSkin(int(heroType), skinId); }
    bool OwnsSkin(ItemType skinType, int skinId);           // false for an item that is no skin
    std::vector<std::shared_ptr<BaseItem>> MissingSkins();  // all that he could still get
    bool IsNewSkin(int heroId, int skinId) { return GetOrCreateSkins(heroId).IsNewSkin(skinId); }

private:
    RuneBag m_runes;
    std::map<int, HeroSkins> m_skins;
};
