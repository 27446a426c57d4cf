#pragma once
#include "engine/engine.h"

// Converts between the scene and the canvas, where positions start at the upper left corner.
struct BattleView {
    Vec2 middle;      // scene position in the middle of the screen
    float scale = 1;  // canvas units per scene unit
    static BattleView Current();
    static BattleView WholeMap();  // the view before the player moves the camera

    Vec2 ToCanvas(Vec2 place) const;
    Vec2 ToScene(Vec2 canvas) const;
};

// A rectangle on the canvas.
struct Area {
    Vec2 from, to;
    bool operator==(const Area&) const = default;
    bool Touches(const Area& other) const;
    float DistanceTo(Vec2 place) const;
};

// Areas that the player must see and reach, so no other widget may cover them.
namespace HudObstacles {
std::vector<Area> OnMap(const BattleView& view);  // towers, empty slots, and scenery that reacts to taps
Area AreaOf(const Node& panel);
void AddPanel(const Node& panel, std::vector<Area>& areas);  // adds the panel and its buttons, if visible
}  // namespace HudObstacles
