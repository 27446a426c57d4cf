// Goods that have come when nobody waited for them any more. In a battle their window would be in the way, and go with
// it: then the player sees them on the world map.
#include "battle/battle_setup.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

static bool ShowUnseen(const std::function<void()>& then) {
    PurchaseData& data = Profile<PurchaseData>();
    const Gifts gifts = data.unseen.All();
    if (gifts.empty()) return false;
    data.unseen = {};
    data.SaveSoon();
    Popups::ShowGifts(gifts, then);
    return true;
}

static struct Delivery : Engine::Tracked {
    Delivery() { Purchases::Arrived.Add<&Delivery::Take>(this); }
    void Take(const Gifts& gifts) {
        Profile<PurchaseData>().unseen.Put(gifts);
        Profile<PurchaseData>().SaveSoon();
        const std::string place = ScreenStack::Instance().StackScreenBottom();
        if (!place.empty() && place != BattleSetup::scene) ShowUnseen({});
    }
} delivery;

static const HubHooks::Popup onMap(7, [] { return ShowUnseen(HubHooks::GoOn); });
