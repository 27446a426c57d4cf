#include "swan_days_scene.h"

#include "features/passes/pass_packs_scene.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "swan_days_data.h"

REGISTER_COMPONENT(SwanDaysScene)

void SwanDaysScene::OnCreate() {
    TowerEventScene::OnCreate();
    track->passWanted.Add<&SwanDaysScene::BuyPass>(this);
}

void SwanDaysScene::Show() {
    TowerEventScene::Show();
    SwanDaysData& data = Profile<SwanDaysData>();
    track->Show(data);
    level->SetValues({SwanDaysData::HerLevel()});
    price->WritePlain(SwanDaysData::Pass()->GetLocalPrice());
    trackNews->UpdateBadge(!data.Waiting().empty());
}

void SwanDaysScene::BuyPass() {
    Purchases::Buy(SwanDaysData::Pass(), Purchases::IfBought(this, [](const Gifts& got) {
                       PassPackUI::ShowBoughtPass(got, ItemType::VUDEZED_BATTLE_PASS);
                   }));
}
