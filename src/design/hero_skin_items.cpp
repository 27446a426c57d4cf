#include "hero_skin_items.h"

#include "engine/engine.h"

bool IsHeroSkin(ItemType type) {
    return (type >= ItemType::DuviSkin && type <= ItemType::ArcanistSkin) || type == ItemType::VudezedSkin;
}

HeroType HeroOfSkin(ItemType skinType) {
    if (skinType == ItemType::DuviSkin) return HeroType::Duvi;
    if (skinType == ItemType::VudezedSkin) return HeroType::Vudezed;
    // The rest come in the order of the heroes, without the one whom a power item calls.
    if (skinType >= ItemType::RivavSkin && skinType <= ItemType::ZozaduvSkin)
        return HeroType(int(HeroType::Rivav) + int(skinType) - int(ItemType::RivavSkin));
    LogError("[Reward] Skin type not found: " + NameOf(skinType));
    return HeroType::None;
}
