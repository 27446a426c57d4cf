#include "sale_on_map.h"

#include "base/payment_service.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/offers/offer_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

SaleOnMap::SaleOnMap(const char* scene, const char* button, GetSale sale, Options options) {
    const auto isOpen = [sale, options] {
        return sale()->IsOpen() && (PaymentService::current || !options.needsStore) &&
               (!options.isEligible || options.isEligible());
    };
    HubHooks::PeriodicRefresh(100, [sale] { sale()->UpdateRun(); });
    OfferButtonUI::TimeSource(scene, [sale] { return sale()->SecondsLeft(); });
    HubHooks::Button(60, HubHooks::RIGHT, button, isOpen);
    if (options.autoOpenOrder == 0) return;
    HubHooks::DailyPopup(options.autoOpenOrder, scene, [=] {
        if (!isOpen() || !Profile<Progress>().HasWonMap(options.autoOpenAfterMap - 1) || sale()->IsMutedToday() ||
            !AutoOfferLimiter::TryTakeTurn(scene))
            return false;
        if (options.isPopup) ScreenStack::Instance().PopUp(scene);
        else ScreenStack::Instance().AddScreen(scene);
        return true;
    });
}
