#pragma once
#include "base/types/stat_type.h"
#include "design/units/hero_skin_data.h"
#include "ui/image.h"
#include "ui/text.h"

// A number that a skin adds.
class StatsUIView : public Component {
public:
    Ref<Image> statsIconImage;
    Ref<Text> statsValueText;
    FIELDS(Component, statsIconImage, statsValueText)
    void ShowStats(StatType type, float value);
};

// One of a hero's skins: how he looks in it, what it gives him, and how to get or wear it.
class SkinItemUI : public Component {
public:
    Ref<Image> splashArtImage, spentImg;
    Ref<Text> skinNameText, priceLb;
    Ref<Node> equipButton, buyButton, selectObject, newGo;  // _selectObject: he wears it
    std::vector<Ref<StatsUIView>> statsBonus;
    FIELDS(Component, splashArtImage, spentImg, skinNameText, priceLb, equipButton, buyButton, selectObject, newGo,
           statsBonus)
    OPERATIONS(Component, OnEquipButtonClick, OnBuyButtonClick)

    void SetData(std::shared_ptr<const HeroSkinData> skin);
    void OnEquipButtonClick();
    void OnBuyButtonClick();

private:
    void ShowBonusStats();
    std::shared_ptr<const HeroSkinData> m_heroSkin;
};
