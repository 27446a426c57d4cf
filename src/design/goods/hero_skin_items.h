#pragma once
#include "base/types/hero_type.h"
#include "base/types/item_type.h"

// Each hero's skins have their own item type.
bool IsHeroSkin(ItemType type);
HeroType HeroOfSkin(ItemType skinType);  // None if it is not a skin
