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
    packs->earned.Add<&TowerEventScene::GivePack>(this);
    for (TowerFloorUI* floor : floors) floor->wanted.Add<&TowerEventScene::Exchange>(this);
}

void TowerEventScene::Show() {
    ShowBalance(Data().balance);
    ShowHarvest();
    ShowTower();
    ShowPacks();
    ShowNews({Data().harvest.Waiting() > 0, 0, Data().CountFreePacks()});
}

void TowerEventScene::ShowHarvest() {
    const BattleHarvest& harvest = Data().harvest;
    waiting->SetValues({harvest.Waiting()});
    battles->WritePlain(std::to_string(harvest.BattlesToday()) + "/" + std::to_string(BattleHarvest::BATTLES_A_DAY));
    battlesBar->Set(float(harvest.BattlesToday()) / BattleHarvest::BATTLES_A_DAY, true);
    fetch->interactable = harvest.Waiting() > 0;
}

void TowerEventScene::Fetch() { Popups::ShowGifts(Data().Fetch()); }

void TowerEventScene::ShowTower() {
    const auto& rows = Data().GetKind().floors.All();
    for (size_t i = 0; i < floors.size(); ++i) {
        floors[i]->GetNode().SetActive(i < rows.size());
        if (i < rows.size()) floors[i]->Show(int(i), rows[i]->itemData, Data().tower);
    }
}

void TowerEventScene::Exchange(int floor, int place) {
    const auto goods = Data().GetKind().floors[floor]->itemData.at(size_t(place));
    const BaseItem price(0, goods->spentQuantity, int(goods->itemBuyType));
    if (!Profile<Money>().CheckCanBuyItem(price)) return;
    const auto exchange = [this, floor, goods, price](bool isWanted) {
        if (!isWanted) return;
        const std::string source = Data().GetKind().towerSource;
        Give(goods->GetGiftsExchange(), source, std::to_string(goods->id), [=, &data = Data()] {
            if (data.tower.IsSoldOut(floor, *goods)) return false;
            if (!Profile<Money>().Pay(price, source, NameOf(price.ItemType()))) return false;
            data.tower.Add(floor, goods->id);
            return true;
        });
    };
    ScreenStack::Instance().PopUp(DealQuestion{Phrases::GetText("popup/require_exchange_item"),
                                               goods->GetGiftsExchange(), WhileAlive(this, exchange)});
}

void TowerEventScene::ShowPacks() {
    const TowerEventData& data = Data();
    for (EventPackUI* card : packs->Show(data.Packs())) {
        const SaleBundleItemData& pack = card->GetPack();
        if (pack.ItemType() == ItemType::RewardVideo) card->OfferForVideo(data.GetKind().video);
        else if (!pack.CanBuyIAP()) card->OfferForNothing(data.packs, data);
    }
}

void TowerEventScene::GivePack(const EventPackUI::Pack& pack) {
    Give(pack->GetGifts(), Data().GetKind().packSource, std::to_string(pack->id), [pack, &data = Data()] {
        if (pack->ItemType() == ItemType::RewardVideo) return true;  // videos have a limit of their own
        if (!data.packs.CanTake(*pack)) return false;
        data.packs.Add(*pack);
        return true;
    });
}
