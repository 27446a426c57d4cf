#pragma once
#include "item_view_ui.h"
#include "screens/cells.h"

// A cell for each thing of a list. Cells are made as they are needed, and hidden when the next list is shorter. More
// than there is room for are all a little smaller.
class ListItemViewUI : public Component {
public:
    Ref<Node> itemViewPrefab;  // an object with an ItemViewUI
    FIELDS(Component, itemViewPrefab)

    void SetData(const std::vector<std::shared_ptr<BaseItem>>& items, ItemViewUI::OnClick onClick = {});
    template<class T>
    void ShowAs(const std::vector<T>& items, ItemViewType type, ItemViewUI::OnClick onClick = {}) {
        const auto cells = GetCells<ItemViewUI>(GetNode(), *itemViewPrefab, items.size());
        for (size_t i = 0; i < items.size(); ++i) cells[i]->ShowAs(items[i], type, onClick);
        Fit(int(items.size()));
    }
    void SetActive(bool isActive) { GetNode().SetActive(isActive); }

private:
    void Fit(int count);
    float m_scale = 0;  // with room for all; 0: not yet known
};
