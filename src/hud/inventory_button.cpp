#include "inventory_button.h"

#include "aim.h"
#include "battle/event_manager.h"
#include "battle/game_data.h"
#include "battle/orders.h"
#include "battle/start_game_data.h"
#include "ui/button.h"

REGISTER_COMPONENT(InventoryButton)

using Gameplay::GameData;

void InventoryButton::OnCreate() {
    Instance = this;
    EventManager::FinishLoadHeroData.Add<&InventoryButton::HandleOnStartGame>(this);
    EventManager::NewWaveStarted.Add<&InventoryButton::HandleOnNewWaveStarted>(this);
    HideButton();
    RestoreState();
}

void InventoryButton::HandleOnStartGame() {
    for (ItemButton* button : myItemButton) button->Init();
    ShowNumberItem();
}

void InventoryButton::ShowNumberItem() {
    const GameMode mode = StartGameData::selectedMode;
    const bool isFree = mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL || mode == GameMode::CHALLENGE;
    ItemLb->GetNode().Parent()->SetActive(!isFree);
    ItemLb->Write(std::to_string(GameData::Instance().ItemUses()));
}

void InventoryButton::HideButton() { Get<Button>()->interactable = false; }

void InventoryButton::ShowButton() { Get<Button>()->interactable = true; }

void InventoryButton::Open() {
    EventManager::OnDeselectUnit(UIManager::Instance->currentUnit);
    itemBar->SetActive(true);
    m_isOpen = true;
}

void InventoryButton::OnPressed() {
    UIManager* manager = UIManager::Instance;
    if (m_isOpen) {
        manager->CloseCurrentUI(true);
        RestoreState();
    } else if (GameData::Instance().ItemUses() > 0) {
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
    EventManager::TargetDone.Remove<&InventoryButton::HandleOnTargetDone>(this);
}

void InventoryButton::OnItemSelected(ItemButton& button) {
    const bool wasSelected = m_selected.Get() == &button;
    Deselect();
    if (wasSelected) return UIManager::Instance->SetUIState(UI_STATE::FREE);
    m_selected = &button;
    button.selectedImage->SetActive(true);
    myImage->sprite = button.myItem->myIcon;
    UIManager::Instance->SetUIState(UI_STATE::TARGET);
    if (Aim* aim = Aim::Instance) aim->Begin(button.myItem->Reach());
    EventManager::TargetDone.Add<&InventoryButton::HandleOnTargetDone>(this);
}

// A tap beside the road ends the choice: a later one may be meant for a hero.
void InventoryButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    ItemButton* button = m_selected;
    Deselect();
    if (!button || !isSuccess || Orders::Use(*button->myItem, point) != Orders::Answer::DONE) return;
    button->ShowUsed();
    ShowNumberItem();
}
