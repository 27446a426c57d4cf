#pragma once
#include "ui/image.h"

enum class WorldmapType { Worldmap0, Worldmap1 };

// Leads to the other one of the two worlds.
class WorldButtonUI : public Component {
public:
    int worldmapType = 0;
    std::vector<Ref<Node>> worldNodes;  // all that belongs to this world
    FIELDS(Component, worldmapType, worldNodes)
    OPERATIONS(Component, OnClick)
    void Select(bool isSelected);
    void OnClick();
};

// Which of the two worlds the map shows: the one where the player was last, also after a restart. He is taken to the
// second one once, when he has won the last map of the first, and from then on there is a way between them.
class WorldSwitch : public Component {
public:
    std::vector<Ref<WorldButtonUI>> buttons;
    FIELDS(Component, buttons)

    void OpenWorldmap(WorldmapType type);

protected:
    void OnEnable() override;
};
