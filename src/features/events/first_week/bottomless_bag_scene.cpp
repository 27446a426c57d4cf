#include "bottomless_bag_scene.h"

#include "first_week_data.h"
#include "first_week_packs.h"
#include "player/base_user.h"
#include "player/reward_utils.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(BottomlessBagScene)

static BottomlessBag& Bag() { return Profile<FirstWeekData>().Bag(); }

void BottomlessBagScene::Show() {
    const bool isEmpty = Bag().IsEmpty();
    gifts->SetData(RewardUtils::CompactGift(Bag().All()));
    words->Show(isEmpty ? "event/carnival_mystic_bag_empty" : "event/carnival_mystic_bag_info");
    const auto offer = FirstWeekPacks::Bag();
    take->GetNode().SetActive(!isEmpty && offer);
    if (Bag().isBought) label->Show("button/btnclaim");
    else if (offer) label->WritePlain(offer->GetLocalPrice());
}

void BottomlessBagScene::Take() {
    if (!Bag().isBought)
        return Purchases::Buy(FirstWeekPacks::Bag(), WhileAlive(this, [this](bool isBought, const Gifts& got) {
                                  if (isBought) PopUpUtils::ShowGiftPopup(got), Show();
                              }));
    const Gifts all = Bag().All();
    if (all.empty()) return;
    Bag().Empty();
    RewardUtils::AddData(all, true, "seven_day_sign_in");
    Profile<FirstWeekData>().AddStackSaveData();
    PopUpUtils::ShowGiftPopup(RewardUtils::CompactGift(all));
    Show();
}
