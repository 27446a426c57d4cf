#include "tower_event_scene.h"

#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "features/events/live_event.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(TowerEventScene)

TowerEventData& TowerEventScene::Data() const { return LiveEvent::DataOf<TowerEventData>(event); }

void TowerEventScene::OnCreate() {
    packs->claimRequested.Add<&TowerEventScene::GivePack>(this);
    for (TowerFloorUI* floor : floors) floor->tapped.Add<&TowerEventScene::Exchange>(this);
}

void TowerEventScene::Show() {
    ShowBalance(Data().balance);
    ShowEarnings();
    ShowTower();
    ShowPacks();
    ShowBadges({Data().earnings.Uncollected() > 0, 0, Data().CountFreePacks()});
}

void TowerEventScene::ShowEarnings() {
    const TokenEarnings& tokenEarnings = Data().earnings;
    uncollected->SetValues({tokenEarnings.Uncollected()});
    battles->SetPlainText(std::to_string(tokenEarnings.BattlesToday()) + "/" +
                          std::to_string(TokenEarnings::BATTLES_PER_DAY));
    battlesBar->Set(float(tokenEarnings.BattlesToday()) / TokenEarnings::BATTLES_PER_DAY, true);
    collect->interactable = tokenEarnings.Uncollected() > 0;
}

void TowerEventScene::Collect() { Popups::ShowGifts(Data().CollectTokens()); }

void TowerEventScene::ShowTower() {
    const auto& rows = Data().GetConfig().floors.All();
    for (size_t i = 0; i < floors.size(); ++i) {
        floors[i]->GetNode().SetActive(i < rows.size());
        if (i < rows.size()) floors[i]->Show(int(i), rows[i]->itemData, Data().tower);
    }
}

void TowerEventScene::Exchange(int floor, int index) {
    const auto goods = Data().GetConfig().floors[floor]->itemData.at(size_t(index));
    const BaseItem price(0, goods->currencyPrice, int(goods->currency));
    if (!Profile<Money>().RequireBalance(price)) return;
    const auto exchange = [this, floor, goods, price](bool isWanted) {
        if (!isWanted) return;
        const std::string source = Data().GetConfig().towerSource;
        Give(goods->GetGifts(), source, std::to_string(goods->id), [=, &data = Data()] {
            if (data.tower.IsSoldOut(floor, *goods)) return false;
            if (!Profile<Money>().Pay(price, source, NameOf(price.ItemType()))) return false;
            data.tower.AddExchange(floor, goods->id);
            return true;
        });
    };
    ScreenStack::Instance().PopUp(PurchaseQuestion{Phrases::GetText("popup/require_exchange_item"), goods->GetGifts(),
                                                   WhileAlive(this, exchange)});
}

void TowerEventScene::ShowPacks() {
    const TowerEventData& data = Data();
    for (EventPackUI* card : packs->Show(data.Packs(), &data.packs)) {
        const SaleBundleItemData& pack = card->GetPack();
        if (pack.ItemType() == ItemType::RewardVideo) card->OfferForVideo(data.GetConfig().videoPlacement);
        else if (pack.ItemType() == ItemType::FREE_BUNDLE_REWARD) card->OfferFree(data.packs, data);
    }
}

void TowerEventScene::GivePack(const EventPackUI::Pack& pack) {
    Give(pack->GetGifts(), Data().GetConfig().packSource, std::to_string(pack->id), [pack, &data = Data()] {
        if (pack->ItemType() == ItemType::RewardVideo) return true;  // VideoAds limits the number a day
        if (!data.packs.CanTake(*pack)) return false;
        data.packs.Add(*pack);
        return true;
    });
}
