#include "bottomless_bag_scene.h"

#include "first_week_data.h"
#include "first_week_packs.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/popups.h"

REGISTER_COMPONENT(BottomlessBagScene)

static BottomlessBag& Bag() { return Profile<FirstWeekData>().Bag(); }

void BottomlessBagScene::Refresh() {
    const bool isEmpty = Bag().IsEmpty();
    description->ShowKey(isEmpty ? "event/carnival_mystic_bag_empty" : "event/carnival_mystic_bag_info");
    const auto offer = FirstWeekPacks::Bag();
    Gifts all = Bag().All();
    if (offer && !isEmpty && !Bag().isBought) std::ranges::copy(Purchases::GiftsOf(*offer), std::back_inserter(all));
    gifts->SetData(Rewards::MergeEqual(all));
    take->GetNode().SetActive(!isEmpty && offer);
    if (Bag().isBought) label->ShowKey("button/btnclaim");
    else if (offer) label->SetPlainText(offer->GetLocalPrice());
}

void BottomlessBagScene::Take() {
    if (!Bag().isBought)
        return Purchases::Buy(FirstWeekPacks::Bag(),
                              Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
    const Gifts all = Bag().All();
    if (all.empty()) return;
    Bag().Clear();
    Rewards::Give(all, true, "seven_day_sign_in");
    Profile<FirstWeekData>().SaveSoon();
    Popups::ShowGifts(Rewards::MergeEqual(all));
}
