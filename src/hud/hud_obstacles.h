#pragma once
#include "engine/engine.h"

// How the battlefield lies on the screen. On the canvas, places are counted from the upper left.
struct BattleView {
    Vec2 middle;      // what is seen there, in the scene
    float scale = 1;  // canvas units for one of the scene
    static BattleView Current();
    static BattleView WholeMap();  // as it is before the player moves it

    Vec2 ToCanvas(Vec2 place) const;
    Vec2 ToScene(Vec2 canvas) const;
};

// A part of the canvas.
struct Area {
    Vec2 from, to;
    bool operator==(const Area&) const = default;
    bool Touches(const Area& other) const;
    float DistanceTo(Vec2 place) const;
};

// What a player must see and reach, so that nothing is put there.
namespace HudObstacles {
std::vector<Area> OnMap(const BattleView& view);  // towers, places, flowers and their like
Area AreaOf(const Node& panel);
void AddPanel(const Node& panel, std::vector<Area>& areas);  // with the buttons in it, if it is shown
}  // namespace HudObstacles
