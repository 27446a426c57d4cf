#include "hero_skin_items.h"

bool IsHeroSkin(ItemType type) {
    return (type >= ItemType::DuviSkin && type <= ItemType::ArcanistSkin) || type == ItemType::VudezedSkin;
}

HeroType HeroOfSkin(ItemType skinType) {
    if (skinType == ItemType::DuviSkin) return HeroType::Bram;
    if (skinType == ItemType::VudezedSkin) return HeroType::Isolde;
    // The others are in the order of the heroes. Cobble has no skins.
    if (skinType >= ItemType::RivavSkin && skinType <= ItemType::ZozaduvSkin)
        return HeroType(int(HeroType::Wren) + int(skinType) - int(ItemType::RivavSkin));
    LogError("[Reward] Skin type not found: " + NameOf(skinType));
    return HeroType::None;
}
