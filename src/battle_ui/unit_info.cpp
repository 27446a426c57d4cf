#include "unit_info.h"

#include "battle/camera_controller.h"
#include "battle/event_manager.h"
#include "picture/camera.h"
#include "picture/camera.h"
#include "stat_rows.h"
#include "ui/image.h"
#include "ui/rect.h"
#include "ui/text.h"
#include "ui_manager.h"
#include "unit_picture.h"
#include "units/towers/base_tower.h"

REGISTER_COMPONENT(UnitInfo)

void UnitInfo::OnCreate() {
    EventManager::SelectUnit.Add<&UnitInfo::HandleOnSelectUnit>(this);
    EventManager::DeselectUnit.Add<&UnitInfo::HandleOnDeselectUnit>(this);
    GetNode().SetActive(false);
}

void UnitInfo::HandleOnSelectUnit(BaseUnit* unit) {
    const bool isTower = unit && unit->IsType(UnitType::TOWER);
    if (!unit || (isTower && !unit->canAttack)) return;  // of one that can be built, the ring tells more
    m_unit = unit;
    UIManager::Instance->currentUnit = unit;
    unitIcon->sprite = PictureOf(*unit);
    unitName->WritePlain(unit->MyName());
    unitTag->WritePlain(unit->GetUnitTag());
    stats->ShowUnit(*unit);
    GetNode().SetActive(true);
    StandAside(*unit);
}

// On the other side of the screen than the unit.
void UnitInfo::StandAside(const BaseUnit& unit) {
    constexpr float kEdge = 20;
    const bool isLeft = Camera::Main() && Camera::Main()->ToScreen(unit.Position()).x < Ui::Get().Pixels().x / 2;
    Rect& rect = *Get<Rect>();
    rect.anchor.x = rect.pivot.x = isLeft ? 1 : 0;
    GetNode().SetLocalPosition({isLeft ? -kEdge : kEdge, GetNode().LocalPosition().y});
}

void UnitInfo::HandleOnDeselectUnit(BaseUnit*) {
    m_unit = nullptr;
    UIManager::Instance->currentUnit = nullptr;
    GetNode().SetActive(false);
}

void UnitInfo::OnUpdate() {
    const BaseUnit* unit = m_unit;
    if (!unit || unit->isDead) return EventManager::OnDeselectUnit(m_unit);
    if (!unit->IsType(UnitType::TOWER)) stats->ShowUnit(*unit);
}
