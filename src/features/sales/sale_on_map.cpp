#include "sale_on_map.h"

#include "base/store.h"
#include "features/offers/offer_button_ui.h"
#include "features/offers/unasked_offers.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

SaleOnMap::SaleOnMap(const char* scene, const char* button, Get sale, Looks looks) {
    const auto isOpen = [sale, looks] {
        return sale()->IsOpen() && (Store::current || !looks.needsStore) && (!looks.isFor || looks.isFor());
    };
    HubHooks::Day(100, [sale] { sale()->Follow(); });
    OfferButtonUI::Clock(scene, [sale] { return sale()->SecondsLeft(); });
    HubHooks::Button(60, HubHooks::RIGHT, button, isOpen);
    if (looks.comesFrom == 0) return;
    HubHooks::Invitation(150, scene, [=] {
        if (!isOpen() || !Profile<Progress>().HasWonMap(looks.comesFrom - 1) || sale()->IsSilentToday() ||
            !UnaskedOffers::TakeTurn(scene))
            return false;
        if (looks.isPopup) ScreenStack::Instance().PopUp(scene);
        else ScreenStack::Instance().AddScreen(scene);
        return true;
    });
}
