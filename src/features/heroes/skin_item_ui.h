#pragma once
#include "base/types/stat_type.h"
#include "design/units/hero_skin_data.h"
#include "ui/image.h"
#include "ui/text.h"

// A number that a skin adds.
class StatsUIView : public Component {
public:
    Ref<Image> _statsIconImage;
    Ref<Text> _statsValueText;
    FIELDS(Component, _statsIconImage, _statsValueText)
    void ShowStats(StatType type, float value);
};

// One of a hero's skins: how he looks in it, what it gives him, and how to get or wear it.
class SkinItemUI : public Component {
public:
    Ref<Image> _splashArtImage, spentImg;
    Ref<Text> _skinNameText, priceLb;
    Ref<Node> _equipButton, buyButton, _selectObject, newGo;  // _selectObject: he wears it
    std::vector<Ref<StatsUIView>> _statsBonus;
    FIELDS(Component, _splashArtImage, spentImg, _skinNameText, priceLb, _equipButton, buyButton, _selectObject, newGo,
           _statsBonus)
    OPERATIONS(Component, OnEquipButtonClick, OnBuyButtonClick)

    void SetData(std::shared_ptr<const HeroSkinData> skin);
    void OnEquipButtonClick();
    void OnBuyButtonClick();

private:
    void ShowBonusStats();
    std::shared_ptr<const HeroSkinData> _heroSkin;
};
