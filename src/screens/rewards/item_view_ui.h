#pragma once
#include "design/goods/base_item.h"
#include "item_view.h"

// A cell that shows one thing, each kind in its own view. When tapped it tells its listener, or says what it is.
class ItemViewUI : public Component {
public:
    using OnClick = std::function<void(const ItemViewData& data)>;
    Ref<Node> view;  // the same for all things; none: each kind has its own
    FIELDS(Component, view)
    OPERATIONS(Component, OnClickBtn)

    void SetData(const std::shared_ptr<BaseItem>& item, OnClick onClick = {});       // none empties the cell
    void ShowAs(const ItemViewData& data, ItemViewType type, OnClick onClick = {});  // in a view of the caller's choice
    const ItemViewData& GetData() const { return m_data; }
    ItemViewType GetItemViewType() const { return m_view ? m_view->GetItemViewType() : ItemViewType::NONE; }
    static ItemViewType ViewTypeOf(const BaseItem& item);
    void OnClickBtn();
    bool Explain() const;  // false where it shows no thing

protected:
    void OnCreate() override { UpdateTouchable(); }

private:
    void UpdateTouchable();
    const BaseItem* Item() const;  // none where it shows something else
    void CreateView(ItemViewType type);
    Ref<IItemView> m_view;
    ItemViewData m_data;
    OnClick m_onClick;
};
