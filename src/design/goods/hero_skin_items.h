#pragma once
#include "base/types/hero_type.h"
#include "base/types/item_type.h"

// Each hero's clothes are a kind of goods of their own.
bool IsHeroSkin(ItemType type);
HeroType HeroOfSkin(ItemType skinType);  // None for what is no skin
