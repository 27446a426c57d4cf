#include "royal_orders_scene.h"

#include "player/profile.h"
#include "royal_orders_data.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RoyalOrdersScene)

static RoyalOrdersData& RoyalOrders() { return Profile<RoyalOrdersData>(); }
LiveEventData& RoyalOrdersScene::Data() const { return RoyalOrders(); }

void RoyalOrdersScene::OnCreate() {
    LiveEventScene::OnCreate();
    track->passWanted.Add<&RoyalOrdersScene::OfferElite>(this);
}

void RoyalOrdersScene::Show() {
    track->Show(RoyalOrders());
    ShowBalance(RoyalOrders().Badges());
    news[0]->SetActive(!RoyalOrders().Waiting().empty());
    for (const auto list : {RoyalOrdersData::DAILY, RoyalOrdersData::ADVANCED}) {
        orders[list]->Show(RoyalOrdersData::Quests(list));
        news[size_t(list) + 1]->SetActive(RoyalOrdersData::Quests(list).CountCanReceive() > 0);
    }
}

void RoyalOrdersScene::OfferElite() { ScreenStack::Instance().PopUp("BattleOrderEliteBundleScene"); }
