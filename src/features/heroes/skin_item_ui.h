#pragma once
#include "base/types/stat_type.h"
#include "design/units/hero_skin_data.h"
#include "features/events/event_type.h"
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
    Ref<Image> splashArtImage;
    Ref<Text> skinNameText;
    Ref<Node> equipButton, selectObject, newGo;  // selectObject: he wears it
    Ref<Node> buyButton, linkedObject;           // linkedObject: the way to the event that gives them now
    Ref<Text> favourLb, eventLb, unlockTitle;    // unlockTitle: which event will give them
    std::vector<Ref<StatsUIView>> statsBonus;
    FIELDS(Component, splashArtImage, skinNameText, equipButton, selectObject, newGo, buyButton, linkedObject, favourLb,
           eventLb, unlockTitle, statsBonus)
    OPERATIONS(Component, OnEquipButtonClick, OnBuyButtonClick, OnEventLinkButtonClick)

    void SetData(std::shared_ptr<const HeroSkinData> skin);
    void OnEquipButtonClick();
    void OnBuyButtonClick();
    void OnEventLinkButtonClick();

private:
    void ShowBonusStats();
    void ShowWayTo(bool isOwned);
    std::shared_ptr<const HeroSkinData> m_heroSkin;
    EventType m_event = EventType::NONE;
};
