// Shows the player goods that arrive after the screen that sold them has closed. Goods that arrive during a battle are
// shown when the player returns to the world map.
#include "battle/battle_setup.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

static bool ShowUnseen(const std::function<void()>& then) {
    PurchaseData& data = Profile<PurchaseData>();
    const Gifts gifts = data.unseenGoods.All();
    if (gifts.empty()) return false;
    data.unseenGoods = {};
    data.SaveSoon();
    Popups::ShowGifts(gifts, then);
    return true;
}

static struct LateDelivery : Engine::Tracked {
    LateDelivery() { Purchases::GoodsReceived.Add<&LateDelivery::StoreUnseen>(this); }
    void StoreUnseen(const Gifts& gifts) {
        Profile<PurchaseData>().unseenGoods.Put(gifts);
        Profile<PurchaseData>().SaveSoon();
        const std::string place = ScreenStack::Instance().MainScreenName();
        if (!place.empty() && place != BattleSetup::scene) ShowUnseen({});
    }
} lateDelivery;

static const HubHooks::AutoPopup onMap(7, [] { return ShowUnseen(HubHooks::ContinuePopups); });
