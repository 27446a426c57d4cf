#pragma once
#include "design/goods/rune_item.h"
#include "ui/text.h"
#include "ui/toggle_group.h"

// The codex's page of runes: their kinds, and the chosen one at any rank and level. It opens with the strongest.
class GuideContentRune : public Component {
public:
    Ref<ToggleGroup> kinds;
    Ref<Node> cell, stone;  // cell: a template
    Ref<Text> name, level, stats, set;
    std::vector<Ref<Node>> stars;
    FIELDS(Component, kinds, cell, stone, name, level, stats, set, stars)
    OPERATIONS(Component, OnSelectRune, AddRuneStar, ChangeRuneStar, AddRuneLevel)

    void OnSelectRune(int kind);
    void AddRuneStar(int step);
    void ChangeRuneStar(int star);
    void AddRuneLevel(int step);

protected:
    void OnStart() override;

private:
    void ShowRune();
    RuneItem m_rune;
};
