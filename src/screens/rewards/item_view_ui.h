#pragma once
#include "design/goods/base_item.h"
#include "item_view.h"

// A cell that shows one item in the view for its type. A tap calls onClick. Without onClick, it opens the item's
// details.
class ItemViewUI : public Component {
public:
    using OnClick = std::function<void(const ItemViewData& data)>;
    Ref<Node> view;  // a template for all item types; null: one for each type
    FIELDS(Component, view)
    OPERATIONS(Component, OnClickBtn)

    void SetData(const std::shared_ptr<BaseItem>& item, OnClick onClick = {});  // null empties the cell
    // Shows `data` in a view of this type, instead of the usual one for the item.
    void ShowAs(const ItemViewData& data, ItemViewType type, OnClick onClick = {});
    const ItemViewData& GetData() const { return m_data; }
    ItemViewType GetItemViewType() const { return m_view ? m_view->GetItemViewType() : ItemViewType::NONE; }
    static ItemViewType ViewTypeOf(const BaseItem& item);
    void OnClickBtn();
    bool Explain() const;  // opens the item's details; false if the cell shows no item

protected:
    void OnCreate() override { UpdateTouchable(); }

private:
    void UpdateTouchable();
    const BaseItem* Item() const;  // null if the cell shows something else
    void CreateView(ItemViewType type);
    Ref<IItemView> m_view;
    ItemViewData m_data;
    OnClick m_onClick;
};
