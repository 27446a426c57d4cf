#pragma once
#include "player/heroes/hero_item.h"

class ShopUnlockHeroItemData;

// What the hero screen sells, except skins (see SkinOffers). LevelUpHero, UnlockHero and ResetSkill take the price and
// save. They return false if nothing was bought. If money is missing, they tell the player.
class HeroShop {
public:
    struct Experience {
        float progress = 0, required = 1;  // within the current level
    };
    static Experience ExperienceOf(const HeroItem& hero);

    static bool CanLevelUp(const HeroItem& hero);        // regardless of the player's money
    static BaseItem LevelUpPrice(const HeroItem& hero);  // the more experience the hero has, the lower
    static bool LevelUpHero(HeroItem& hero);

    static std::shared_ptr<const ShopUnlockHeroItemData> OfferOf(int heroId);
    static bool IsAvailable(const ShopUnlockHeroItemData& offer);  // the required map has been won
    static bool CanAffordHero(int heroId);                         // false for an unlocked hero
    static bool UnlockHero(HeroItem& hero);

    static bool ResetSkill(HeroItem& hero, int gems);

    static bool EquipSkin(HeroItem& hero, int skinId);
};
