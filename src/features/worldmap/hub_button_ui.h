#pragma once
#include "screens/screen.h"

// A button on the world map that opens a screen. Hidden until the required map has been won.
class HubButtonUI : public Component {
public:
    std::string scene;
    bool isPopup = false;  // the map stays visible behind the screen
    int requiredMap = 0;   // number of a map, from 1; 0: none
    Ref<Node> newGo;       // a mark, shown until the player opens the screen or wins the next map
    FIELDS(Component, scene, isPopup, requiredMap, newGo)
    OPERATIONS(Component, Open)
    void Open();  // if locked, tells the player which map to win first
    bool IsLocked() const;
    bool IsNew() const;
    static void SetSeen(const std::string& scene);  // for screens that also open without this button

protected:
    void OnEnable() override;
    virtual ScreenTarget Target() const { return scene; }
};
