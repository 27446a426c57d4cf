#include "select_item_ui.h"

REGISTER_COMPONENT(SelectItemUI)

void SelectItemUI::SetData(const std::shared_ptr<BaseItem>& item, OnClick onClick, int index) {
    m_item = item;
    m_onClick = std::move(onClick);
    m_index = index;
    ShowSelected(false);
    itemViewUI->GetNode().SetActive(item != nullptr);
    if (item) itemViewUI->SetData(item);
    if (imgUndo) imgUndo->SetActive(item != nullptr);
    if (emptyGo) emptyGo->SetActive(item == nullptr);
}

void SelectItemUI::ShowSelected(bool isSelected) {
    if (selectedGo) selectedGo->SetActive(isSelected);
}

void SelectItemUI::OnClickBtn() {
    if (const OnClick onClick = m_onClick) onClick(m_item, m_index);
}
