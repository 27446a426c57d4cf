#pragma once
#include "item_view_ui.h"
#include "screens/cells.h"

// Shows a list of items, with a cell for each. Shrinks the cells if they do not fit.
class ListItemViewUI : public Component {
public:
    Ref<Node> itemViewPrefab;  // a template with an ItemViewUI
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
    float m_scale = 0;  // the scale from the template; 0 until it is first read
};
