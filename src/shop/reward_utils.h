#pragma once
#include "types/hero_type.h"
#include "types/item_type.h"

class RewardUtils {
public:
    static bool IsTypeHeroSkin(ItemType type);
    static HeroType GetHeroType(ItemType skinType);  // None for what is no skin
};
