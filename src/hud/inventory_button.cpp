#include "inventory_button.h"

#include "aim.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/orders.h"
#include "in_sight.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "ui/button.h"
#include "wave_buttons.h"

REGISTER_COMPONENT(InventoryButton)

void InventoryButton::OnCreate() {
    Instance = this;
    BattleNews::FinishLoadHeroData.Add<&InventoryButton::HandleOnStartGame>(this);
    BattleNews::NewWaveStarted.Add<&InventoryButton::HandleOnNewWaveStarted>(this);
    ForbidOpening();
    RestoreState();
}

void InventoryButton::HandleOnStartGame() {
    for (ItemButton* button : myItemButton) button->Init();
    ShowNumberItem();
}

void InventoryButton::ShowNumberItem() {
    const GameMode mode = Battle::Now().setup.mode;
    const bool isUncounted = mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL || mode == GameMode::CHALLENGE;
    itemLb->GetNode().Parent()->SetActive(!isUncounted);
    const int uses = Battle::Now().purse.ItemUses();
    itemLb->Write(std::to_string(uses));
    if (uses > 0) return;
    RestoreState();  // nothing in it could be used, or bought for now
    myImage->grey = true;
}

void InventoryButton::ForbidOpening() { Get<Button>()->interactable = false; }

void InventoryButton::AllowOpening() { Get<Button>()->interactable = true; }

void InventoryButton::HandleOnNewWaveStarted(int wave) {
    AllowOpening();
    const bool isLesson = !Profile<TutorialData>().HasCompletedFirstTutorial();  // opens the bag when it is its turn
    if (wave == 0 && !m_isOpen && !isLesson && Battle::Now().purse.ItemUses() > 0) Start(ShowingItself());
}

Routine InventoryButton::ShowingItself() {
    constexpr float kLook = 0.25f;
    ShowBar();
    m_isByItself = true;
    std::vector<Button*> buttons;
    itemBar->GetAll(buttons);
    for (Button* button : buttons) Ui::Get().input.DeafenBriefly(*button);
    for (float left = showsItself; left > 0 && m_isByItself && !HidesSomething(); left -= kLook)
        co_await Seconds(kLook);
    if (m_isByItself) RestoreState();
}

// Beside the bag, or above it, if only there it hides nothing.
void InventoryButton::ShowBar() {
    m_isOpen = true;
    itemBar->SetActive(true);
    if (itemBar->Get<Grid>()->columns > 0) TurnBar();
    if (HidesSomething()) TurnBar();
    if (HidesSomething()) TurnBar();
}

void InventoryButton::TurnBar() {
    const Vec2 place = itemBar->LocalPosition();
    itemBar->SetLocalPosition({-place.y, -place.x});
    Vec2 &size = itemBar->Get<Rect>()->size, &spacing = itemBar->Get<Grid>()->spacing;
    std::swap(size.x, size.y), std::swap(spacing.x, spacing.y);
    int& columns = itemBar->Get<Grid>()->columns;
    columns = columns > 0 ? 0 : 1;
}

// On the map, which the player may have moved, or on the display.
bool InventoryButton::HidesSomething() const {
    const UI_STATE state = BattleHud::Instance->MyUIState();
    if (m_isByItself && (state == UI_STATE::TARGET || state == UI_STATE::RALLY || state == UI_STATE::RALLY2))
        return true;  // any place below it may be meant
    const Area bar = InSight::AreaOf(*itemBar);
    const auto isHidden = [&](const Area& area) { return area.Touches(bar); };
    if (std::ranges::any_of(InSight::OnMap(BattleView::Now()), isHidden)) return true;
    if (std::ranges::any_of(WaveButtons::Instance->Areas(), isHidden)) return true;
    std::vector<Button*> buttons;
    Battle::Scene()->GetAll(buttons);
    return std::ranges::any_of(buttons, [&](const Button* button) {
        return button->IsActive() && button->GetNode().GetInParents<InventoryButton>() != this &&
               isHidden(InSight::AreaOf(button->GetNode()));
    });
}

void InventoryButton::Open() {
    BattleNews::DeselectUnit.Raise(BattleHud::Instance->currentUnit);
    ShowBar();
}

void InventoryButton::OnPressed() {
    BattleHud* manager = BattleHud::Instance;
    if (m_isOpen) {
        manager->LetGo();
        RestoreState();
    } else if (Battle::Now().purse.ItemUses() > 0) {
        manager->TryOpenUI(*this);
    }
}

void InventoryButton::RestoreState() {
    Deselect();
    itemBar->SetActive(false);
    m_isOpen = m_isByItself = false;
}

void InventoryButton::Deselect() {
    if (ItemButton* button = std::exchange(m_selected, nullptr)) button->selectedImage->SetActive(false);
    myImage->sprite = bagSprite;
    BattleNews::TargetDone.Remove<&InventoryButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Remove<&InventoryButton::Deselect>(this);
}

void InventoryButton::OnItemSelected(ItemButton& button) {
    if (Battle::Now().IsDecided()) return;
    const bool wasSelected = m_selected.Get() == &button;
    Deselect();
    if (wasSelected) return BattleHud::Instance->SetUIState(UI_STATE::FREE);
    BattleHud::Instance->LetGo();
    m_selected = &button;
    button.selectedImage->SetActive(true);
    myImage->sprite = button.myItem->myIcon;
    BattleHud::Instance->SetUIState(UI_STATE::TARGET);
    if (Aim* aim = Aim::Instance) aim->Begin(button.myItem->Reach());
    // After the change of state: the next one ends the choice, for then a tap means something else.
    BattleNews::TargetDone.Add<&InventoryButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Add<&InventoryButton::Deselect>(this);
}

// A tap where nothing can fall ends the choice: a later one may be meant for a hero.
void InventoryButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    ItemButton* button = m_selected;
    Deselect();
    if (!button || !isSuccess || Orders::Use(*button->myItem, point) != Orders::Answer::DONE) return;
    button->ShowUsed();
    ShowNumberItem();
}
