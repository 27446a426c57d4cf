#include "hero_offer.h"

#include "base/settings.h"
#include "design/goods/shop_item_data.h"
#include "design/texts/phrases.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/heroes/hero_shop.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(HeroOffer)

static const HubHooks::Popup offer(25, HeroOffer::Open);

bool HeroOffer::Open() {
    constexpr const char* kHeard = "tut_hero_offer";
    constexpr int kLastMap = 2;  // later he knows his way
    const auto* self = World::Get().templates.Get<HeroOffer>("Tutorial/HeroOffer");
    Progress& progress = Profile<Progress>();
    if (!self || Settings::Get().GetInt(kHeard) != 0 || !progress.CheckUnlockMap(0) ||
        progress.GetMapIdCurrent() > kLastMap)
        return false;
    const auto price = HeroShop::OfferOf(self->hero);
    if (progress.CheckUnlockHero(self->hero) || !price || !HeroShop::IsOpen(*price) ||
        !Profile<Money>().CheckCanBuyItem(price->GetSpentItem(), false))
        return false;
    Settings::Get().SetInt(kHeard, 1);
    ScreenStack::Instance().PopUp(self->talk.at(0), [self] { self->NamePrice(); });
    return true;
}

void HeroOffer::NamePrice() const {
    const auto price = HeroShop::OfferOf(hero);
    ScreenStack::Instance().PopUp(HeroPrice{price, Phrases::GetText("popup/require_unlock_hero"), [this] {
                                                HeroItem* item = Profile<Progress>().GetHeroItem(hero);
                                                if (item) HeroShop::UnlockHero(*item);
                                            }});
}
