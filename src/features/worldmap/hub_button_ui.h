#pragma once
#include "engine/engine.h"

// A button on the world map that leads to a screen, from a certain map on.
class HubButtonUI : public Component {
public:
    std::string scene;
    bool isPopup = false;
    int requiredMap = 0;  // counted from 1, as players do; he reads which one when he has not won it
    Ref<Node> objLock;
    FIELDS(Component, scene, isPopup, requiredMap, objLock)
    OPERATIONS(Component, Open)
    void Open();

protected:
    void OnEnable() override;

private:
    bool IsLocked() const;
};
