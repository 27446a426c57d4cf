#include "hero_equipment.h"

#include "design/goods/hero_skin_items.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "player/profile.h"

void HeroEquipment::ApplyStored(Record* stored) {
    if (auto* equipment = dynamic_cast<HeroEquipment*>(stored)) {
        m_runes.ApplyStored(&equipment->m_runes);
        m_skins = equipment->m_skins;
    }
}

HeroSkins& HeroEquipment::GetSkins(int heroId) {
    // Clones of heroes in battles have negative ids. Nothing about them may be saved.
    static HeroSkins unused;
    HeroSkins& skin = heroId < 0 ? unused : m_skins[heroId];
    if (heroId < 0) unused = HeroSkins();
    if (skin.owned.empty()) skin.owned.push_back(0);
    skin.SetSection(this);
    return skin;
}

int HeroEquipment::SelectedSkin(int heroId) {
    const int selected = GetSkins(heroId).Selected();
    for (const auto& skin : Tables::unlockableSkins)
        if (skin->heroId == heroId && skin->skinId == selected) return selected;
    return 0;  // the skin may come from a newer version of the game on another device
}

bool HeroEquipment::OwnsSkin(ItemType skinType, int skinId) {
    return IsHeroSkin(skinType) && OwnsSkin(HeroOfSkin(skinType), skinId);
}

std::vector<std::shared_ptr<BaseItem>> HeroEquipment::MissingSkins() {
    std::vector<std::shared_ptr<BaseItem>> list;
    for (const auto& skin : Tables::unlockableSkins)
        if (!OwnsSkin(skin->heroId, skin->skinId)) list.push_back(skin->MakeItem());
    return list;
}

REGISTER_SECTION(HeroEquipment, .cloud = "0", .load = 130, .refresh = 80)
