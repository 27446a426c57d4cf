#pragma once
#include "item_picture.h"
#include "item_view.h"
#include "screens/time_remain_ui.h"
#include "ui/text.h"

// The views of the templates "UI/ItemView/ItemView_<n>".

// A picture with its quantity, or with the level of an enhanced rune.
class CountedItemView : public IItemView {
public:
    Ref<ItemPicture> img;
    Ref<Text> quantityLb;
    FIELDS(Component, img, quantityLb)
    void SetData(const ItemViewData& data) override;  // several power items are shown as one pack

protected:
    virtual std::string LabelText(const BaseItem& item) const;
};

// Levels of a battle pass, such as "+5".
class PassLevelView : public CountedItemView {
protected:
    std::string LabelText(const BaseItem& item) const override { return "+" + std::to_string(item.quantity); }
};

// A line on a card: picture, name and quantity.
class GiftLineView : public CountedItemView {
public:
    Ref<Text> lbName;
    FIELDS(CountedItemView, lbName)
    void SetData(const ItemViewData& data) override;
};

// A picture with a description instead of the quantity.
class NamedItemView : public CountedItemView {
protected:
    std::string LabelText(const BaseItem& item) const override;
};

// A picture with the hero's name.
class HeroItemView : public CountedItemView {
protected:
    std::string LabelText(const BaseItem& item) const override;
};

// The remaining time of an offer or event.
class RemainingTimeView : public IItemView {
public:
    Ref<TimeRemainUI> timeRemainUI;
    FIELDS(Component, timeRemainUI)
    void SetData(const ItemViewData& data) override;
};

// Only a text.
class TextItemView : public IItemView {
public:
    Ref<Text> quantityLb;
    FIELDS(Component, quantityLb)
    void SetData(const ItemViewData& data) override;
};
