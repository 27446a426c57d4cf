#pragma once
#include "screens/screen.h"

// A button on the world map that leads to a screen. It comes with the victory that opens it.
class HubButtonUI : public Component {
public:
    std::string scene;
    bool isPopup = false;  // the map stays in sight behind it
    int requiredMap = 0;   // counted from 1, as players do
    Ref<Node> newGo;       // greets him until he has been there, or wins the next map
    FIELDS(Component, scene, isPopup, requiredMap, newGo)
    OPERATIONS(Component, Open)
    void Open();  // other ways lead here, too: he reads which map he has to win first
    bool IsLocked() const;
    bool IsNew() const;
    static void SetSeen(const std::string& scene);  // called by a screen that other ways lead to, too

protected:
    void OnEnable() override;
    virtual ScreenTarget Target() const { return scene; }
};
