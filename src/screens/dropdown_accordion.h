#pragma once
#include "ui/grid.h"

// Folds a row of buttons together, so that only the most important ones stay, and unfolds it again.
class DropdownAccordion : public Component {
public:
    Ref<Grid> bottomMenu;
    std::vector<Ref<Node>> expandedMenu;           // there only while it is unfolded
    Ref<Node> expandButton;                        // turned round while it is folded
    float unfoldedSpacing = 0, foldedSpacing = 0;  // the space between the buttons, unfolded and folded
    float duration = 0.25f;                        // seconds
    FIELDS(Component, bottomMenu, expandedMenu, expandButton, unfoldedSpacing, foldedSpacing, duration)
    OPERATIONS(Component, OnClickExpandBottomMenu)
    void OnClickExpandBottomMenu();

private:
    void SetSpacing(float spacing) { bottomMenu->spacing.x = spacing; }
    void ShowExpanded();
    bool m_isFolded = false;
};
