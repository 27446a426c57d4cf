#pragma once
#include "engine/engine.h"

#include <any>

// How a thing is shown. Each has a template, "UI/ItemView/ItemView_0" and so on.
enum class ItemViewType {
    NONE = -1,
    BASIC_EVENT_ICON,
    HERO,
    RUNE,
    SHOP_ITEM,
    TIME_REMAIN,
    BASE_IMAGE_QUANTITY_MINI,
    ONCE_TEXT,
    NEW_YEAR_HERO_PIECE,
    HERO_BANNED,
    HERO_BUFF,
    BASIC_ICON_1,
    SKIN_ICON,
    BASIC_MINI_ICON_2,
    BattlePassLevel,
};

// The small picture of one reward or cost, inside an ItemViewUI. Most take a std::shared_ptr<BaseItem>; other data
// leaves them as they are.
class IItemView : public Component {
public:
    virtual void SetData(const std::any& data) = 0;
    ItemViewType GetItemViewType() const { return m_type; }
    void SetItemViewType(ItemViewType type) { m_type = type; }

private:
    ItemViewType m_type = ItemViewType::NONE;
};
