#include "invest_button_ui.h"

#include "base/kest_analytics.h"
#include "base/payment_service.h"
#include "features/worldmap/hub_hooks.h"
#include "invest.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"

REGISTER_COMPONENT(InvestButtonUI)

static const HubHooks::Button investButton(5, HubHooks::RIGHT, "WorldMap/Invest",
                                           [] { return PaymentService::current || !Invest::CanBuy(); });

void InvestButtonUI::Refresh() {
    progressGo->SetActive(!Invest::CanBuy());
    daysLeft->GetNode().SetActive(Invest::CanClaim());
    daysLeft->SetPlainText(std::to_string(Invest::DaysLeft()) + "/" + std::to_string(Invest::DailyGifts().size()));
    untilNext->GetNode().SetActive(!Invest::CanClaim());
    untilNext->StartCountdown(Profile<DailyState>().SecondsToNextDay());
}

void InvestButtonUI::Open() {
    KestAnalytics::LogButtonClick("worldmap", Invest::CanBuy() ? "rivav_gift" : "rivav_btn");
    if (Invest::CanBuy()) return ScreenStack::Instance().PopUp("RequireBuyInvestScene");
    RunWithServerTime([] {
        if (Invest::CanClaim()) Invest::Claim();
        else ScreenStack::Instance().PopUp("InvestScene");
    });
}
