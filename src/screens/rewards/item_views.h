#pragma once
#include "item_picture.h"
#include "item_view.h"
#include "screens/time_remain_ui.h"
#include "ui/text.h"

// The views of the templates "UI/ItemView/ItemView_<n>".

// A picture and how many.
class CountedItemView : public IItemView {
public:
    Ref<ItemPicture> img;
    Ref<Text> quantityLb;
    FIELDS(Component, img, quantityLb)
    void SetData(const ItemViewData& data) override;  // several power items at once are shown as a pack of them

protected:
    virtual std::string LabelText(const BaseItem& item) const;
};

// Steps of a pass: "+5".
class PassLevelView : public CountedItemView {
protected:
    std::string LabelText(const BaseItem& item) const override { return "+" + std::to_string(item.quantity); }
};

// A line of a card: a picture, the name, and how many.
class GiftLineView : public CountedItemView {
public:
    Ref<Text> lbName;
    FIELDS(CountedItemView, lbName)
    void SetData(const ItemViewData& data) override;
};

// A picture with what it is in words.
class NamedItemView : public CountedItemView {
protected:
    std::string LabelText(const BaseItem& item) const override;
};

// A hero, by name.
class HeroItemView : public CountedItemView {
protected:
    std::string LabelText(const BaseItem& item) const override;
};

// How long something still lasts.
class RemainingTimeView : public IItemView {
public:
    Ref<TimeRemainUI> timeRemainUI;
    FIELDS(Component, timeRemainUI)
    void SetData(const ItemViewData& data) override;
};

// A text.
class TextItemView : public IItemView {
public:
    Ref<Text> quantityLb;
    FIELDS(Component, quantityLb)
    void SetData(const ItemViewData& data) override;
};
