#pragma once
#include "side_map_btn_ui.h"
#include "ui/scroll_view.h"

// Once the last map has been won, the world map shows its side roads, one after the other, between two messages. It
// happens once; who interrupts it has the roads all the same.
class SideMapReveal : public Component {
public:
    Ref<ScrollView> scroll;
    Ref<Node> inputBlocker;        // keeps touches off the map meanwhile
    std::vector<Ref<Node>> roads;  // drawn with the side maps
    std::vector<Ref<SideMapBtnUI>> sideMapBtn;
    FIELDS(Component, scroll, inputBlocker, roads, sideMapBtn)

    void Show();  // as the player knows the map now
    void Begin();

private:
    void ShowRoads(bool areShown);
    Routine TouringRoads();
};
