#pragma once
#include "item_view.h"
#include "profile/base_item.h"
#include "ui/image.h"
#include "ui/text.h"

// The views of the templates "UI/ItemView/ItemView_<n>".

// A picture and how many.
class ItemTypeBaseItemUI : public IItemView {
public:
    Ref<Image> img, rim;  // rim: the star of a rune
    Ref<Text> quantityLb;
    FIELDS(Component, img, rim, quantityLb)
    void SetData(const std::any& data) override;

protected:
    virtual void Show(const BaseItem& item);
    void ShowQuantity(const std::string& text);
};

// Steps of a pass: "+5".
class ItemViewBPLevelUI : public ItemTypeBaseItemUI {
protected:
    void Show(const BaseItem& item) override;
};

// A picture with what it is in words.
class ItemTypeEventMiniItemUI : public ItemTypeBaseItemUI {
protected:
    void Show(const BaseItem& item) override;
};

// A hero as the player has dressed him, with a level where the gift has one.
class ItemTypeHeroItemUI : public ItemTypeBaseItemUI {
protected:
    void Show(const BaseItem& item) override;
};

// Pieces of a hero.
class ItemTypeHeroPieceItemUI : public ItemTypeHeroItemUI {
protected:
    void Show(const BaseItem& item) override;
};

// A text.
class ItemTypeOnceTextItemUI : public IItemView {
public:
    Ref<Text> quantityLb;
    FIELDS(Component, quantityLb)
    void SetData(const std::any& data) override;
};
