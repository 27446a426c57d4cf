#pragma once
#include "base/types/stat_type.h"
#include "design/units/hero_skin_data.h"
#include "features/events/event_type.h"
#include "ui/image.h"
#include "ui/text.h"

// A stat that a skin improves.
class SkinStatUI : public Component {
public:
    Ref<Image> statsIconImage;
    Ref<Text> statsValueText;
    FIELDS(Component, statsIconImage, statsValueText)
    void Show(StatType type, float value);
};

// One skin of a hero: its picture, its stat bonuses, and how to get or equip it.
class SkinItemUI : public Component {
public:
    Ref<Image> splashArtImage;
    Ref<Text> skinNameText;
    Ref<Node> equipButton, equippedMark, newGo;
    Ref<Node> buyButton, eventLinkGo;               // eventLinkGo: opens the event that gives the skin now
    Ref<Text> vipPointsLb, eventLb, futureEventLb;  // futureEventLb: the event that will give the skin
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
