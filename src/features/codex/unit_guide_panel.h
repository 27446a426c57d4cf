#pragma once
#include "base/types/game_mode.h"
#include "guide_page.h"
#include "hud/stat_rows.h"
#include "ui/image.h"
#include "ui/scroll_view.h"
#include "ui/text.h"
#include "ui/toggle_group.h"

// The codex's pages of units: a list of their pictures, and the page of the selected one.
class UnitGuidePanel : public Component {
public:
    Ref<ScrollView> list;
    Ref<ToggleGroup> unitsToggleGroup;  // the pictures in the list
    Ref<Node> cell;                     // template of the pictures
    Ref<Image> iconImage;
    Ref<Text> nameText, skillText, descriptionText;
    Ref<StatRows> stats;
    Ref<Node> difficultyPanel;
    Ref<Text> difficultyText;
    FIELDS(Component, list, unitsToggleGroup, cell, iconImage, nameText, skillText, descriptionText, stats,
           difficultyPanel, difficultyText)
    OPERATIONS(Component, OnSelectUnit, OnClickNextDifficulty, OnClickPrevDifficulty)

    void ShowEnemies();
    void ShowTowers();
    void OnSelectUnit(int index);
    void OnClickNextDifficulty() { ChangeDifficulty(1); }
    void OnClickPrevDifficulty() { ChangeDifficulty(-1); }

private:
    void ShowPages(std::vector<GuidePage> pages);
    void ChangeDifficulty(int step);
    void ShowDifficulty();
    void ShowStats(const GuidePage& page);
    std::vector<GuidePage> m_pages;
    DifficultyType m_difficulty = DifficultyType::NORMAL;
};
