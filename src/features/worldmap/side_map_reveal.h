#pragma once
#include "side_map_btn_ui.h"
#include "ui/scroll_view.h"

// After the last map has been won, shows the side roads of the world map and scrolls to the end of each, between two
// messages. This runs only once. If it is interrupted, the roads stay visible all the same.
class SideMapReveal : public Component {
public:
    Ref<ScrollView> scroll;
    Ref<Node> inputBlocker;
    std::vector<Ref<Node>> roads;  // shown together with the side maps
    std::vector<Ref<SideMapBtnUI>> sideMapBtn;
    FIELDS(Component, scroll, inputBlocker, roads, sideMapBtn)

    void Show();  // the current state, without an animation
    void Begin();

private:
    void ShowRoads(bool areShown);
    Routine TouringRoads();
};
