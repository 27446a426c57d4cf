#pragma once
#include "gameplay_tips_panel.h"
#include "rune_guide_panel.h"
#include "screens/screen.h"
#include "unit_guide_panel.h"

// The codex: tips, enemies, towers and runes. It opens with a menu of these four; after that, tabs switch between them.
class EncyclopediaScene : public Screen {
public:
    enum ContentType { Tip, Enemy, Tower, Rune };  // in the order of the tabs

    Ref<Text> titleLb;
    Ref<Node> contentMenuGo, contentInfoGo;
    Ref<UnitGuidePanel> unitsContent;
    Ref<GameplayTipsPanel> tipsContent;
    Ref<RuneGuidePanel> runesContent;
    Ref<ToggleGroup> tabbarWidget;
    FIELDS(Screen, titleLb, contentMenuGo, contentInfoGo, unitsContent, tipsContent, runesContent, tabbarWidget)
    OPERATIONS(Screen, ShowContent, OnTabbarChanged)

    void ShowContent(int content);
    void OnTabbarChanged(int content);
};
