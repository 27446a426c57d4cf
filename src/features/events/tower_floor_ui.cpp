#include "tower_floor_ui.h"

#include "design/texts/unit_texts.h"
#include "screens/cells.h"

REGISTER_COMPONENT(TowerFloorUI)

// English texts need an ordinal: 1st, 2nd.
static std::string FloorNumber(int floor) {
    const std::string number = std::to_string(floor + 1);
    return Ui::Get().texts.Language() == "en" ? number + UnitTexts::OrdinalSuffix(float(floor + 1)) : number;
}

void TowerFloorUI::Show(int floor, const Rows<ShopExchangeItemData>& rows, const ExchangeTower& tower) {
    m_floor = floor;
    const bool isOpen = tower.IsOpen(floor);
    title->SetValues({FloorNumber(floor)});
    lock->SetActive(!isOpen);
    if (!isOpen) lockText->SetValues({FloorNumber(floor - 1)});
    const auto cells = GetCells<TowerGoodsUI>(*goods, *goodsCell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Show(int(i), *rows[i], tower.CountExchanged(floor, rows[i]->id));
        cells[i]->GetNode().name = "Exchange_" + std::to_string(size_t(floor) * rows.size() + i);
        cells[i]->tapped.Set<&TowerFloorUI::OnGoodsTapped>(this);
        if (!isOpen) cells[i]->button->interactable = false;
    }
}
