#pragma once
#include "ui/grid.h"

// A button that folds a row of buttons, so that only the most important ones remain, and unfolds it again.
class DropdownAccordion : public Component {
public:
    Ref<Grid> bottomMenu;
    std::vector<Ref<Node>> expandedMenu;           // hidden while folded
    Ref<Node> expandButton;                        // turned by 180 degrees while folded
    float unfoldedSpacing = 0, foldedSpacing = 0;  // between the buttons
    float duration = 0.25f;                        // in seconds
    FIELDS(Component, bottomMenu, expandedMenu, expandButton, unfoldedSpacing, foldedSpacing, duration)
    OPERATIONS(Component, OnClickExpandBottomMenu)
    void OnClickExpandBottomMenu();

private:
    void SetSpacing(float spacing) { bottomMenu->spacing.x = spacing; }
    void ShowExpanded();
    bool m_isFolded = false;
};
