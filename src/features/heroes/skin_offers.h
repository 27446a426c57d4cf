#pragma once
#include "features/events/event_type.h"

#include <memory>

class HeroSkinData;
class UnlockHeroSkinItemData;

// How clothes can be had that the player lacks: for gems, for money, or through an event that gives them. Purchases
// buys them.
class SkinOffers {
public:
    static std::shared_ptr<const UnlockHeroSkinItemData> Find(const HeroSkinData& skin);  // none: everybody has them
    // That gives them now, and to which he can go: nobody has to pay for them then. Else NONE.
    static EventType FindOpenEvent(const UnlockHeroSkinItemData& offer);
};
