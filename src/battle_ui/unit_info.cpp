#include "unit_info.h"

#include "battle/event_manager.h"
#include "stat_rows.h"
#include "ui/image.h"
#include "ui/text.h"
#include "ui_manager.h"
#include "unit_picture.h"

REGISTER_COMPONENT(UnitInfo)

void UnitInfo::OnCreate() {
    EventManager::SelectUnit.Add<&UnitInfo::HandleOnSelectUnit>(this);
    EventManager::DeselectUnit.Add<&UnitInfo::HandleOnDeselectUnit>(this);
    GetNode().SetActive(false);
}

void UnitInfo::HandleOnSelectUnit(BaseUnit* unit) {
    if (!unit) return;
    m_unit = unit;
    UIManager::Instance->currentUnit = unit;
    unitIcon->sprite = PictureOf(*unit);
    unitName->WritePlain(unit->MyName());
    unitTag->WritePlain(unit->GetUnitTag());
    stats->ShowUnit(*unit);
    GetNode().SetActive(true);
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
