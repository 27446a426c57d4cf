#pragma once
#include "item_view_ui.h"

// A slot for one item, which reports taps.
class SelectItemUI : public Component {
public:
    using OnClick = std::function<void(const std::shared_ptr<BaseItem>& item, int index)>;
    Ref<ItemViewUI> itemViewUI;
    Ref<Node> selectedGo, imgUndo, emptyGo;  // each may be null
    FIELDS(Component, itemViewUI, selectedGo, imgUndo, emptyGo)
    OPERATIONS(Component, OnClickBtn)

    void SetData(const std::shared_ptr<BaseItem>& item, OnClick onClick, int index);  // null: an empty slot
    void ShowSelected(bool isSelected);
    void OnClickBtn();

private:
    std::shared_ptr<BaseItem> m_item;
    OnClick m_onClick;
    int m_index = 0;
};
