#include "unit_info.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "battle_hud.h"
#include "new_enemy_item_ui.h"
#include "picture/camera.h"
#include "start_wave_button.h"
#include "stat_rows.h"
#include "ui/canvas.h"
#include "ui/image.h"
#include "ui/rect.h"
#include "ui/text.h"
#include "unit_picture.h"

REGISTER_COMPONENT(UnitInfo)

static constexpr float kShownSeconds = 8;  // real seconds

void UnitInfo::OnCreate() {
    BattleEvents::SelectUnit.Add<&UnitInfo::HandleOnSelectUnit>(this);
    BattleEvents::DeselectUnit.Add<&UnitInfo::HandleOnDeselectUnit>(this);
    GetNode().SetActive(false);
}

void UnitInfo::HandleOnSelectUnit(BaseUnit* unit) {
    const bool isTower = unit && unit->IsType(UnitType::TOWER);
    if (!unit || (isTower && !unit->canAttack)) return;
    BattleHud::Instance->currentUnit = unit;
    // Search only this canvas: developer tools have nodes named "Hint", too.
    const Node& display = GetNode().GetInParents<Canvas>()->GetNode();
    // A tutorial hint needs the place of the hero's line.
    const bool hasTutorialHint = isHeroLine && display.Find("Hint");
    if (!isTower && bool(unit->As<BaseHero>()) == isHeroLine && !hasTutorialHint)
        Show(*unit);  // towers have a TowerInfoPanel
    else GetNode().SetActive(false);
}

void UnitInfo::Show(BaseUnit& unit) {
    m_unit = &unit;
    m_remainingTime = kShownSeconds;
    unitIcon->sprite = PictureOf(unit);
    unitName->SetPlainText(unit.MyName());
    if (unitTag) {
        unitTag->SetPlainText(unit.GetDescription());
        unitTag->GetNode().SetActive(unit.GetDescription() != unit.MyName());  // royal guards need no description
    }
    stats->ShowUnit(unit);
    GetNode().SetActive(true);
    if (!isHeroLine) PlaceOppositeUnit(unit);
}

static bool HasButtonsAtEdge(bool isRight) {
    std::vector<const Node*> buttons;
    const auto collect = [&](const auto& found) {
        for (const Component* button : found)
            if (button->IsActive()) buttons.push_back(&button->GetNode());
    };
    std::vector<StartWaveButton*> waves;
    std::vector<NewEnemyItemUI*> notices;
    const Node& battle = Battle::Current().GetNode();
    battle.GetAll(waves);
    battle.GetAll(notices);
    collect(waves);
    collect(notices);
    const float width = Ui::Get().Pixels().x;
    return std::ranges::any_of(buttons, [&](const Node* button) {
        const float x = Layout::FrameOf(*button).Middle().x;
        return isRight ? x > width * 0.85f : x < width * 0.15f;
    });
}

// Places the card on the opposite side of the screen from the unit, next to the buttons there.
void UnitInfo::PlaceOppositeUnit(const BaseUnit& unit) {
    const bool isUnitLeft = Camera::Main() && Camera::Main()->ToScreen(unit.Position()).x < Ui::Get().Pixels().x / 2;
    constexpr float kEdge = 20, kBesideButtons = 146;
    const float edge = HasButtonsAtEdge(isUnitLeft) ? kBesideButtons : kEdge;
    Rect& rect = *Get<Rect>();
    rect.anchor.x = rect.pivot.x = isUnitLeft ? 1 : 0;
    GetNode().SetLocalPosition({isUnitLeft ? -edge : edge, GetNode().LocalPosition().y});
}

void UnitInfo::HandleOnDeselectUnit(BaseUnit*) {
    m_unit = nullptr;
    BattleHud::Instance->currentUnit = nullptr;
    GetNode().SetActive(false);
}

void UnitInfo::OnUpdate() {
    const BaseUnit* unit = m_unit;
    if (!unit || unit->isDead || !unit->GetNode().IsActive()) {
        // The unit that the next tap would send is dead or gone.
        if (BattleHud::Instance->UIState() == UI_STATE::TARGET) return BattleHud::Instance->DeselectAll();
        return BattleEvents::DeselectUnit.Raise(m_unit);
    }
    stats->ShowUnit(*unit);
    if (isHeroLine) return;
    m_remainingTime -= World::Get().clock.realDelta;
    if (m_remainingTime <= 0) BattleEvents::DeselectUnit.Raise(m_unit);
}
