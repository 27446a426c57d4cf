#include "inventory_button.h"

#include "aim_indicator.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/orders.h"
#include "hud_obstacles.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "ui/button.h"
#include "wave_buttons.h"

REGISTER_COMPONENT(InventoryButton)

void InventoryButton::OnCreate() {
    Instance = this;
    BattleEvents::HeroesLoaded.Add<&InventoryButton::HandleHeroesLoaded>(this);
    BattleEvents::NewWaveStarted.Add<&InventoryButton::HandleOnNewWaveStarted>(this);
    ForbidOpening();
    CloseBar();
}

void InventoryButton::HandleHeroesLoaded() {
    for (ItemButton* button : itemButtons) button->Init();
    ShowRemainingUses();
}

void InventoryButton::ShowRemainingUses() {
    const GameMode mode = Battle::Current().setup.mode;
    const bool isUnlimited = mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL || mode == GameMode::CHALLENGE;
    remainingUsesLb->GetNode().Parent()->SetActive(!isUnlimited);
    const int uses = Battle::Current().resources.RemainingItemUses();
    remainingUsesLb->SetText(std::to_string(uses));
    if (uses > 0) return;
    CloseBar();  // no item can be used any more
    myImage->grey = true;
}

void InventoryButton::ForbidOpening() { Get<Button>()->interactable = false; }

void InventoryButton::AllowOpening() { Get<Button>()->interactable = true; }

void InventoryButton::HandleOnNewWaveStarted(int wave) {
    AllowOpening();
    const bool isTutorial = !Profile<TutorialData>().HasCompletedFirstTutorial();  // the tutorial shows the bag later
    if (wave == 0 && !m_isOpen && !isTutorial && Battle::Current().resources.RemainingItemUses() > 0)
        Start(OpeningBriefly());
}

Routine InventoryButton::OpeningBriefly() {
    constexpr float kCheckInterval = 0.25f;
    ShowBar();
    m_isAutoOpened = true;
    std::vector<Button*> buttons;
    itemBar->GetAll(buttons);
    for (Button* button : buttons) Ui::Get().input.IgnoreBriefly(*button);
    for (float left = autoOpenSeconds; left > 0 && m_isAutoOpened && !IsBarInTheWay(); left -= kCheckInterval)
        co_await Seconds(kCheckInterval);
    if (m_isAutoOpened) CloseBar();
}

// Shows the bar beside the bag, or above the bag if only that place is free.
void InventoryButton::ShowBar() {
    m_isOpen = true;
    itemBar->SetActive(true);
    if (itemBar->Get<Grid>()->columns > 0) RotateBar();
    if (IsBarInTheWay()) RotateBar();
    if (IsBarInTheWay()) RotateBar();
}

void InventoryButton::RotateBar() {
    const Vec2 place = itemBar->LocalPosition();
    itemBar->SetLocalPosition({-place.y, -place.x});
    Vec2 &size = itemBar->Get<Rect>()->size, &spacing = itemBar->Get<Grid>()->spacing;
    std::swap(size.x, size.y);
    std::swap(spacing.x, spacing.y);
    int& columns = itemBar->Get<Grid>()->columns;
    columns = columns > 0 ? 0 : 1;
}

// Whether the bar covers something that can be tapped, on the map or in the HUD.
bool InventoryButton::IsBarInTheWay() const {
    const UI_STATE state = BattleHud::Instance->UIState();
    if (m_isAutoOpened && (state == UI_STATE::TARGET || state == UI_STATE::RALLY || state == UI_STATE::RALLY2))
        return true;  // the player may want to choose a place under the bar
    const Area bar = HudObstacles::AreaOf(*itemBar);
    const auto isHidden = [&](const Area& area) { return area.Touches(bar); };
    if (std::ranges::any_of(HudObstacles::OnMap(BattleView::Current()), isHidden)) return true;
    if (std::ranges::any_of(WaveButtons::Instance->Areas(), isHidden)) return true;
    std::vector<Button*> buttons;
    Battle::RootNode()->GetAll(buttons);
    return std::ranges::any_of(buttons, [&](const Button* button) {
        return button->IsActive() && button->GetNode().GetInParents<InventoryButton>() != this &&
               isHidden(HudObstacles::AreaOf(button->GetNode()));
    });
}

void InventoryButton::Open() {
    BattleEvents::DeselectUnit.Raise(BattleHud::Instance->currentUnit);
    ShowBar();
}

void InventoryButton::OnPressed() {
    BattleHud* hud = BattleHud::Instance;
    if (m_isOpen) {
        hud->DeselectAll();
        CloseBar();
    } else if (!Battle::Current().IsDecided() && Battle::Current().resources.RemainingItemUses() > 0) {
        hud->OpenPanel(*this);
    }
}

void InventoryButton::CloseBar() {
    Deselect();
    itemBar->SetActive(false);
    m_isOpen = m_isAutoOpened = false;
}

void InventoryButton::Deselect() {
    if (ItemButton* button = std::exchange(m_selected, nullptr)) button->selectedImage->SetActive(false);
    myImage->sprite = bagSprite;
    BattleEvents::TargetChosen.Remove<&InventoryButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Remove<&InventoryButton::Deselect>(this);
}

void InventoryButton::OnItemSelected(ItemButton& button) {
    if (Battle::Current().IsDecided()) return;
    const bool wasSelected = m_selected.Get() == &button;
    Deselect();
    if (wasSelected) return BattleHud::Instance->SetUIState(UI_STATE::FREE);
    BattleHud::Instance->DeselectAll();
    m_selected = &button;
    button.selectedImage->SetActive(true);
    myImage->sprite = button.myItem->myIcon;
    BattleHud::Instance->SetUIState(UI_STATE::TARGET);
    if (AimIndicator* aim = AimIndicator::Instance) aim->Begin(button.myItem->Reach());
    // Subscribe after SetUIState, which would deselect the item again.
    BattleEvents::TargetChosen.Add<&InventoryButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Add<&InventoryButton::Deselect>(this);
}

// A tap on an invalid place also ends the choice: the next tap may be meant for a hero.
void InventoryButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    ItemButton* button = m_selected;
    Deselect();
    if (!button || !isSuccess || Orders::UseItem(*button->myItem, point) != Orders::Result::DONE) return;
    button->ShowUsed();
    ShowRemainingUses();
}
