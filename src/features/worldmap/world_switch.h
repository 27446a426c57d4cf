#pragma once
#include "ui/image.h"

enum class WorldmapType { Worldmap0, Worldmap1 };

// A button that switches to one of the two worlds. Hidden while that world is shown.
class WorldButtonUI : public Component {
public:
    int worldmapType = 0;
    std::vector<Ref<Node>> worldNodes;  // shown only with this world
    FIELDS(Component, worldmapType, worldNodes)
    OPERATIONS(Component, OnClick)
    bool Select(bool isSelected);  // whether its world has just appeared
    void OnClick();
};

// Selects which of the two worlds the map shows, and saves the choice. The second world opens by itself once, when the
// last map of the first world has been won. From then on the player can switch.
class WorldSwitch : public Component {
public:
    std::vector<Ref<WorldButtonUI>> buttons;
    FIELDS(Component, buttons)

    void OpenWorldmap(WorldmapType type);

protected:
    void OnEnable() override;
};
