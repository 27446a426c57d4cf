#pragma once
#include "base/types/hero_type.h"
#include "hero_skin.h"
#include "player/runes/rune_bag.h"
#include "player/section.h"

class BaseItem;
enum class ItemType;

// Skins of the heroes, and runes. A hero has his first skin from the moment that somebody asks for it.
class Accessory : public Section {
public:
    Accessory() : Section("assetsory_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_rune), saved("01", m_heroSkin); }
    void InitData() override { m_rune.InitData(); }
    void InsertData(Record* stored) override;
    void RefreshData() override { m_rune.RefreshData(); }

    RuneBag& Runes() { return m_rune; }
    HeroSkin& GetOrCreateHeroSkin(int heroId);
    HeroSkin& GetHeroSkin(int heroId) { return GetOrCreateHeroSkin(heroId); }
    void AddHeroSkin(int heroId, int skinId) { GetOrCreateHeroSkin(heroId).AddSkin(skinId); }
    int GetSkinIdCurrent(int heroId);  // the first where this game does not have the one he wears
    bool SetSkinIdCurrent(int heroId, int skinId) { return GetOrCreateHeroSkin(heroId).SetSkinSelected(skinId); }
    bool CheckSkinOwner(int heroId, int skinId) { return GetOrCreateHeroSkin(heroId).CheckOwnerSkin(skinId); }
    bool CheckSkinOwner(HeroType heroType, int skinId) { return CheckSkinOwner(int(heroType), skinId); }
    bool CheckSkinOwner(ItemType skinType, int skinId);             // false for an item that is no skin
    std::vector<std::shared_ptr<BaseItem>> GetListSkinNotUnlock();  // all that he could still get
    bool CheckNewSkin(int heroId, int skinId) { return GetOrCreateHeroSkin(heroId).IsNewSkin(skinId); }

private:
    RuneBag m_rune;
    std::map<int, HeroSkin> m_heroSkin;
};
