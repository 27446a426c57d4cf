#include "sale_on_map.h"

#include "base/payment_service.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/offers/offer_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

SaleOnMap::SaleOnMap(const char* scene, const char* button, GetSale sale, Options looks) {
    const auto isOpen = [sale, looks] {
        return sale()->IsOpen() && (PaymentService::current || !looks.needsStore) &&
               (!looks.isEligible || looks.isEligible());
    };
    HubHooks::PeriodicRefresh(100, [sale] { sale()->UpdateRun(); });
    OfferButtonUI::TimeSource(scene, [sale] { return sale()->SecondsLeft(); });
    HubHooks::Button(60, HubHooks::RIGHT, button, isOpen);
    if (looks.autoOpenAfterMap == 0) return;
    HubHooks::DailyPopup(150, scene, [=] {
        if (!isOpen() || !Profile<Progress>().HasWonMap(looks.autoOpenAfterMap - 1) || sale()->IsMutedToday() ||
            !AutoOfferLimiter::TryTakeTurn(scene))
            return false;
        if (looks.isPopup) ScreenStack::Instance().PopUp(scene);
        else ScreenStack::Instance().AddScreen(scene);
        return true;
    });
}
