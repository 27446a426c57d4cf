#pragma once
#include "design/goods/gifts.h"
#include "engine/engine.h"

#include <variant>

// The ways to show an item. All except SHOP_ITEM have a template: "UI/ItemView/ItemView_0" and so on.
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

// The remaining time of an offer or event, optionally inside a text.
struct RemainingTime {
    int64_t seconds = 0;
    std::string format = {}, endedFormat = {};  // text keys
};
// An item, several items shown as one, a time or a text.
using ItemViewData = std::variant<std::shared_ptr<BaseItem>, Gifts, RemainingTime, std::string>;

// The small picture of one reward or price, inside an ItemViewUI. Each view supports some types of ItemViewData, and
// logs an error for the others.
class IItemView : public Component {
public:
    virtual void SetData(const ItemViewData& data) = 0;
    ItemViewType GetItemViewType() const { return m_type; }
    void SetItemViewType(ItemViewType type) { m_type = type; }

protected:
    void LogWrongData() const { LogError("[ItemView] " + GetNode().name + " does not show this"); }

private:
    ItemViewType m_type = ItemViewType::NONE;
};
