#pragma once
#include "base/types/stat_type.h"
#include "design/units/hero_skin_data.h"
#include "features/events/event_type.h"
#include "ui/image.h"
#include "ui/text.h"

// A number that a skin adds.
class SkinStatUI : public Component {
public:
    Ref<Image> statsIconImage;
    Ref<Text> statsValueText;
    FIELDS(Component, statsIconImage, statsValueText)
    void ShowStats(StatType type, float value);
};

// One of a hero's skins: how he looks in it, what it gives him, and how to get or wear it.
class SkinItemUI : public Component {
public:
    Ref<Image> splashArtImage;
    Ref<Text> skinNameText;
    Ref<Node> equipButton, equippedMark, newGo;     // equippedMark: he wears it
    Ref<Node> buyButton, eventLinkGo;               // eventLinkGo: the way to the event that gives them now
    Ref<Text> vipPointsLb, eventLb, futureEventLb;  // futureEventLb: which event will give them
    std::vector<Ref<SkinStatUI>> statsBonus;
    FIELDS(Component, splashArtImage, skinNameText, equipButton, equippedMark, newGo, buyButton, eventLinkGo,
           vipPointsLb, eventLb, futureEventLb, statsBonus)
    OPERATIONS(Component, OnEquipButtonClick, OnBuyButtonClick, OnEventLinkButtonClick)

    void SetData(std::shared_ptr<const HeroSkinData> skin);
    void OnEquipButtonClick();
    void OnBuyButtonClick();
    void OnEventLinkButtonClick();

private:
    void ShowBonusStats();
    void ShowPurchaseOptions(bool isOwned);
    std::shared_ptr<const HeroSkinData> m_heroSkin;
    EventType m_event = EventType::NONE;
};
