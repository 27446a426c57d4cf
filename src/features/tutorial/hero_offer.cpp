#include "hero_offer.h"

#include "base/local_storage.h"
#include "design/texts/phrases.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/heroes/hero_shop.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(HeroOffer)

static const HubHooks::AutoPopup offer(25, HeroOffer::Open);
static constexpr const char* kShownKey = "tut_hero_offer";

bool HeroOffer::Open() {
    constexpr int kLastMap = 2;  // only new players get the offer
    const auto* self = World::Get().templates.Get<HeroOffer>("Tutorial/HeroOffer");
    if (!self || LocalStorage::Get().GetInt(kShownKey) != 0 || !Profile<Progress>().HasWonMap(0) ||
        Profile<Progress>().LastWonMap() > kLastMap || !HeroShop::CanAffordHero(self->hero))
        return false;
    ScreenStack::Instance().PopUp(self->conversations.at(0), [self] { self->ShowPrice(); });
    return true;
}

void HeroOffer::ShowPrice() const {
    LocalStorage::Get().SetInt(kShownKey, 1);
    ScreenStack::Instance().PopUp(
        BuyHeroPopupParams{HeroShop::OfferOf(hero), Phrases::GetText("popup/require_unlock_hero"), [this] {
                               HeroItem* item = Profile<Progress>().GetHeroItem(hero);
                               if (item && HeroShop::UnlockHero(*item))
                                   ScreenStack::Instance().PopUp(
                                       ReceivedGifts{.gifts = {item->Clone()},
                                                     .text = Phrases::GetText("hero/hero_tag_" + std::to_string(hero)),
                                                     .title = Phrases::GetText("popup/buy_hero")});
                           }});
}
