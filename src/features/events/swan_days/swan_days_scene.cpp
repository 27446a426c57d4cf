#include "swan_days_scene.h"

#include "design/texts/phrases.h"
#include "features/passes/pass_packs_scene.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "swan_days_data.h"

REGISTER_COMPONENT(SwanDaysScene)

void SwanDaysScene::OnCreate() {
    TowerEventScene::OnCreate();
    track->passRequested.Add<&SwanDaysScene::BuyPass>(this);
}

void SwanDaysScene::Show() {
    SwanDaysData& data = Profile<SwanDaysData>();
    // Call ShowBadges before the base class does: the first call selects the tab, and the base class ignores the track.
    ShowBadges({data.earnings.Uncollected() > 0, 0, data.CountFreePacks(), !data.UnclaimedSlots().empty()});
    TowerEventScene::Show();
    track->Show(data);
    level->SetValues({SwanDaysData::HeroLevel()});
    price->SetPlainText(SwanDaysData::PassOffer()->GetLocalPrice());
}

// The pass brings gifts for the hero's levels, so it is useless without her.
void SwanDaysScene::BuyPass() {
    if (SwanDaysData::HeroLevel() == 0) {
        const std::string name = Phrases::GetText("hero/hero_name" + std::to_string(SwanDaysData::HERO));
        return Popups::Notify(Phrases::GetText("popup/unlock_hero_notice", {name}));
    }
    Purchases::Buy(SwanDaysData::PassOffer(), Purchases::IfBought(this, [](const Gifts& got) {
                       PassPackUI::ShowBoughtPass(got, ItemType::VUDEZED_BATTLE_PASS);
                   }));
}
