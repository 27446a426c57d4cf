#include "long_watch_pass_ui.h"

#include "base/types/item_type.h"
#include "design/goods/shop_item_data.h"
#include "design/texts/phrases.h"
#include "features/passes/pass_packs_scene.h"
#include "long_watch_data.h"
#include "long_watch_tables.h"
#include "player/profile.h"
#include "player/shop/purchases.h"

REGISTER_COMPONENT(LongWatchPassUI)

void LongWatchPassUI::OnEnable() { Profile<LongWatchData>().MarkPassSeen(); }

void LongWatchPassUI::Refresh() {
    const auto row = longWatchPasses[0];
    const bool isOwned = Profile<LongWatchData>().HasPass();
    percent->SetText(Phrases::GetText("reward/greatwar_battle_pass_percent", {row->quantity}));
    vipPoints->SetPlainText("+" + std::to_string(int(row->vipPoint)));
    price->SetPlainText(row->GetLocalPrice());
    buy->GetNode().SetActive(!isOwned);
    buy->interactable = Purchases::CanBuy(*row);
    owned->SetActive(isOwned);
}

void LongWatchPassUI::Buy() {
    Purchases::Buy(longWatchPasses[0], Purchases::IfBought(this, [](const Gifts& got) {
                       PassPackUI::ShowBoughtPass(got, ItemType::GREAT_WAR_BATTLE_PASS);
                   }));
}
