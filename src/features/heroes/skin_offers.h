#pragma once
#include "features/events/event_type.h"

#include <memory>

class HeroSkinData;
class UnlockHeroSkinItemData;

// How the player can get a skin: for gems, for money, or from an event. Purchases::Buy sells the offers.
class SkinOffers {
public:
    static std::shared_ptr<const UnlockHeroSkinItemData> Find(const HeroSkinData& skin);  // null for default skins
    // The event that gives the skin now and is open to the player, or NONE. During the event the skin is not sold.
    static EventType FindOpenEvent(const UnlockHeroSkinItemData& offer);
};
