#include "list_item_view_ui.h"

REGISTER_COMPONENT(ListItemViewUI)

void ListItemViewUI::SetData(const std::vector<std::shared_ptr<BaseItem>>& items, ItemViewUI::OnClick onClick) {
    const auto cells = Cells<ItemViewUI>(GetNode(), *itemViewPrefab, items.size());
    for (size_t i = 0; i < items.size(); ++i) cells[i]->SetData(items[i], onClick);
}
