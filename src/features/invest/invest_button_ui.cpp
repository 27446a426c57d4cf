#include "invest_button_ui.h"

#include "base/kest_analytics.h"
#include "base/store.h"
#include "features/worldmap/hub_hooks.h"
#include "invest.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"

REGISTER_COMPONENT(InvestButtonUI)

static const HubHooks::Button investButton(5, HubHooks::RIGHT, "WorldMap/Invest",
                                           [] { return Store::current || !Invest::CanBuy(); });

void InvestButtonUI::Refresh() {
    below->SetActive(!Invest::CanBuy());
    daysLeft->GetNode().SetActive(Invest::CanReceive());
    daysLeft->WritePlain(std::to_string(Invest::DaysLeft()) + "/" + std::to_string(Invest::Presents().size()));
    untilNext->GetNode().SetActive(!Invest::CanReceive());
    untilNext->SetTimeRemain(Profile<Daily>().SecondsToNextDay());
}

void InvestButtonUI::Open() {
    KestAnalytics::LogButtonClick("worldmap", Invest::CanBuy() ? "rivav_gift" : "rivav_btn");
    if (Invest::CanBuy()) return ScreenStack::Instance().PopUp("RequireBuyInvestScene");
    WithServerTime([] {
        if (Invest::CanReceive()) Invest::Receive();
        else ScreenStack::Instance().PopUp("InvestScene");
    });
}
