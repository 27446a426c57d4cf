#pragma once
#include "design/goods/rune_item.h"
#include "ui/text.h"
#include "ui/toggle_group.h"

// The codex's page of runes: a list of all kinds, and the details of the selected one. The player chooses the stars and
// the level for which it is shown. Both begin at the highest.
class RuneGuidePanel : public Component {
public:
    Ref<ToggleGroup> runeList;
    Ref<Node> cell, runeIcon;  // cell: a template
    Ref<Text> nameText, levelText, statsText, runeSetText;
    std::vector<Ref<Node>> stars;
    FIELDS(Component, runeList, cell, runeIcon, nameText, levelText, statsText, runeSetText, stars)
    OPERATIONS(Component, OnSelectRune, StepRuneStar, SetRuneStar, StepRuneLevel, ShowOdds)

    void OnSelectRune(int kind);
    void StepRuneStar(int step);
    void SetRuneStar(int star);
    void StepRuneLevel(int step);
    void ShowOdds();  // of the chest with one rune

protected:
    void OnStart() override;

private:
    void ShowRune();
    RuneItem m_rune;
};
