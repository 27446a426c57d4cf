#include "inventory_button.h"

#include "aim.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/orders.h"
#include "ui/button.h"

REGISTER_COMPONENT(InventoryButton)

void InventoryButton::OnCreate() {
    Instance = this;
    BattleNews::FinishLoadHeroData.Add<&InventoryButton::HandleOnStartGame>(this);
    BattleNews::NewWaveStarted.Add<&InventoryButton::HandleOnNewWaveStarted>(this);
    HideButton();
    RestoreState();
}

void InventoryButton::HandleOnStartGame() {
    for (ItemButton* button : myItemButton) button->Init();
    ShowNumberItem();
}

void InventoryButton::ShowNumberItem() {
    const GameMode mode = Battle::Now().setup.mode;
    const bool isFree = mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL || mode == GameMode::CHALLENGE;
    itemLb->GetNode().Parent()->SetActive(!isFree);
    itemLb->Write(std::to_string(Battle::Now().purse.ItemUses()));
}

void InventoryButton::HideButton() { Get<Button>()->interactable = false; }

void InventoryButton::ShowButton() { Get<Button>()->interactable = true; }

void InventoryButton::Open() {
    BattleNews::DeselectUnit.Raise(BattleHud::Instance->currentUnit);
    itemBar->SetActive(true);
    m_isOpen = true;
}

void InventoryButton::OnPressed() {
    BattleHud* manager = BattleHud::Instance;
    if (m_isOpen) {
        manager->CloseCurrentUI(true);
        RestoreState();
    } else if (Battle::Now().purse.ItemUses() > 0) {
        manager->TryOpenUI(*this);
    } else {
        myImage->grey = true;
    }
}

void InventoryButton::RestoreState() {
    Deselect();
    itemBar->SetActive(false);
    m_isOpen = false;
}

void InventoryButton::Deselect() {
    if (ItemButton* button = std::exchange(m_selected, nullptr)) button->selectedImage->SetActive(false);
    myImage->sprite = bagSprite;
    BattleNews::TargetDone.Remove<&InventoryButton::HandleOnTargetDone>(this);
}

void InventoryButton::OnItemSelected(ItemButton& button) {
    const bool wasSelected = m_selected.Get() == &button;
    Deselect();
    if (wasSelected) return BattleHud::Instance->SetUIState(UI_STATE::FREE);
    m_selected = &button;
    button.selectedImage->SetActive(true);
    myImage->sprite = button.myItem->myIcon;
    BattleHud::Instance->SetUIState(UI_STATE::TARGET);
    if (Aim* aim = Aim::Instance) aim->Begin(button.myItem->Reach());
    BattleNews::TargetDone.Add<&InventoryButton::HandleOnTargetDone>(this);
}

// A tap beside the road ends the choice: a later one may be meant for a hero.
void InventoryButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    ItemButton* button = m_selected;
    Deselect();
    if (!button || !isSuccess || Orders::Use(*button->myItem, point) != Orders::Answer::DONE) return;
    button->ShowUsed();
    ShowNumberItem();
}
