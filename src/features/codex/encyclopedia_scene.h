#pragma once
#include "gameplay_tips_content.h"
#include "guide_content_rune.h"
#include "guide_content_unit.h"
#include "screens/ss_controller.h"

// The codex: advice, what the player knows of enemies and towers, and all runes. It opens with a choice of these; from
// then on tabs lead from one to the other.
class EncyclopediaScene : public SSController {
public:
    enum ContentType { Tip, Enemy, Tower, Rune };  // as the tabs stand

    Ref<Text> titleLb;
    Ref<Node> contentMenuGo, contentInfoGo;
    Ref<GuideContentUnit> unitsContent;
    Ref<GameplayTipsContent> tipsContent;
    Ref<GuideContentRune> runesContent;
    Ref<ToggleGroup> tabbarWidget;
    FIELDS(SSController, titleLb, contentMenuGo, contentInfoGo, unitsContent, tipsContent, runesContent, tabbarWidget)
    OPERATIONS(SSController, SetData, OnTabbarChanged)

    void SetData(int content);
    void OnTabbarChanged(int content);
};
