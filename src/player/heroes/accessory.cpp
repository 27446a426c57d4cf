#include "accessory.h"

#include "design/goods/hero_skin_items.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "player/profile.h"

void Accessory::InsertData(Record* stored) {
    if (auto* accessory = dynamic_cast<Accessory*>(stored)) {
        m_rune.InsertData(&accessory->m_rune);
        m_heroSkin = accessory->m_heroSkin;
    }
}

HeroSkin& Accessory::GetOrCreateHeroSkin(int heroId) {
    // Copies of heroes in a battle have such ids. They must leave no trace in the profile.
    static HeroSkin nobody;
    HeroSkin& skin = heroId < 0 ? nobody : m_heroSkin[heroId];
    if (heroId < 0) nobody = HeroSkin();
    if (skin.list.empty()) skin.list.push_back(0);
    skin.SetDataSave(this);
    return skin;
}

int Accessory::GetSkinIdCurrent(int heroId) {
    const int worn = GetOrCreateHeroSkin(heroId).SkinSelected();
    for (const auto& skin : Tables::looks)
        if (skin->heroId == heroId && skin->skinId == worn) return worn;
    return 0;  // a newer game on another device may have more
}

bool Accessory::CheckSkinOwner(ItemType skinType, int skinId) {
    return IsHeroSkin(skinType) && CheckSkinOwner(HeroOfSkin(skinType), skinId);
}

std::vector<std::shared_ptr<BaseItem>> Accessory::GetListSkinNotUnlock() {
    std::vector<std::shared_ptr<BaseItem>> list;
    for (const auto& skin : Tables::looks)
        if (!CheckSkinOwner(skin->heroId, skin->skinId)) list.push_back(skin->GetSkinItem());
    return list;
}

REGISTER_SECTION(Accessory, .cloud = "0", .load = 130, .refresh = 80)
