#include "royal_orders_scene.h"

#include "player/profile.h"
#include "royal_orders_data.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RoyalOrdersScene)

static RoyalOrdersData& RoyalOrders() { return Profile<RoyalOrdersData>(); }
LiveEventData& RoyalOrdersScene::Data() const { return RoyalOrders(); }

void RoyalOrdersScene::OnCreate() { track->passRequested.Add<&RoyalOrdersScene::OfferElite>(this); }

void RoyalOrdersScene::Show() {
    track->Show(RoyalOrders());
    ShowBalance(RoyalOrders().RoyalBadges());
    for (const auto list : {RoyalOrdersData::DAILY, RoyalOrdersData::ADVANCED})
        orders[list]->Show(RoyalOrdersData::Quests(list));
    ShowBadges({!RoyalOrders().UnclaimedSlots().empty(),
                RoyalOrdersData::Quests(RoyalOrdersData::DAILY).CountUnclaimed(),
                RoyalOrdersData::Quests(RoyalOrdersData::ADVANCED).CountUnclaimed()});
}

void RoyalOrdersScene::OfferElite() { ScreenStack::Instance().PopUp("BattleOrderEliteBundleScene"); }
