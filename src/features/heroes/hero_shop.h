#pragma once
#include "player/heroes/hero_item.h"

class ShopUnlockHeroItemData;

// What the hero room sells, but for clothes: see SkinOffers. Whatever is bought is paid, saved and told to other
// features here. False when nothing was bought; a player who has too little hears of it.
class HeroShop {
public:
    struct Experience {
        float progress = 0, required = 1;  // in the present level
    };
    static Experience ExperienceOf(const HeroItem& hero);

    static bool CanLevelUp(const HeroItem& hero);        // whatever the purse holds
    static BaseItem LevelUpPrice(const HeroItem& hero);  // experience that he has already makes it cheaper
    static bool LevelUpHero(HeroItem& hero);

    static std::shared_ptr<const ShopUnlockHeroItemData> OfferOf(int heroId);
    static bool IsAvailable(const ShopUnlockHeroItemData& offer);  // its map has been won
    static bool CanAffordHero(int heroId);                         // he is not the player's yet, who has enough for him
    static bool UnlockHero(HeroItem& hero);

    static bool ResetSkill(HeroItem& hero, int gems);

    static bool EquipSkin(HeroItem& hero, int skinId);
};
