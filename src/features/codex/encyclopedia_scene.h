#pragma once
#include "gameplay_tips_content.h"
#include "guide_content_rune.h"
#include "guide_content_unit.h"
#include "screens/screen.h"

// The codex: advice, what the player knows of enemies and towers, and all runes. It opens with a choice of these; from
// then on tabs lead from one to the other.
class EncyclopediaScene : public Screen {
public:
    enum ContentType { Tip, Enemy, Tower, Rune };  // as the tabs stand

    Ref<Text> titleLb;
    Ref<Node> contentMenuGo, contentInfoGo;
    Ref<GuideContentUnit> unitsContent;
    Ref<GameplayTipsContent> tipsContent;
    Ref<GuideContentRune> runesContent;
    Ref<ToggleGroup> tabbarWidget;
    FIELDS(Screen, titleLb, contentMenuGo, contentInfoGo, unitsContent, tipsContent, runesContent, tabbarWidget)
    OPERATIONS(Screen, SetData, OnTabbarChanged)

    void SetData(int content);
    void OnTabbarChanged(int content);
};
