#include "watch_pass_ui.h"

#include "base/types/item_type.h"
#include "design/goods/shop_item_data.h"
#include "design/texts/phrases.h"
#include "features/passes/pass_packs_scene.h"
#include "long_watch_data.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "watch_tables.h"

REGISTER_COMPONENT(WatchPassUI)

void WatchPassUI::OnEnable() { Profile<LongWatchData>().SetSeenPass(); }

void WatchPassUI::Refresh() {
    const auto row = watchPasses[0];
    const bool isOwned = Profile<LongWatchData>().HasPass();
    percent->Write(Phrases::GetText("reward/greatwar_battle_pass_percent", {row->quantity}));
    favour->WritePlain("+" + std::to_string(int(row->vipPoint)));
    price->WritePlain(row->GetLocalPrice());
    buy->GetNode().SetActive(!isOwned);
    buy->interactable = Purchases::CanBuy(*row);
    owned->SetActive(isOwned);
}

void WatchPassUI::Buy() {
    Purchases::Buy(watchPasses[0], Purchases::IfBought(this, [](const Gifts& got) {
                       PassPackUI::ShowBoughtPass(got, ItemType::GREAT_WAR_BATTLE_PASS);
                   }));
}
