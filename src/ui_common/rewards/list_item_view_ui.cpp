#include "list_item_view_ui.h"

REGISTER_COMPONENT(ListItemViewUI)

void ListItemViewUI::SetData(const std::vector<std::shared_ptr<BaseItem>>& items, ItemViewUI::OnClick onClick) {
    const auto cells = Cells(items.size());
    for (size_t i = 0; i < items.size(); ++i) cells[i]->SetData(items[i], onClick);
}

std::vector<ItemViewUI*> ListItemViewUI::Cells(size_t count) {
    std::vector<ItemViewUI*> cells;
    for (Node* child : GetNode().Children())
        if (ItemViewUI* cell = child->Get<ItemViewUI>()) cells.push_back(cell);
    while (cells.size() < count && itemViewPrefab)
        cells.push_back(Instantiate(*itemViewPrefab, &GetNode()).Get<ItemViewUI>());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->GetNode().SetActive(i < count);
    return cells;
}
