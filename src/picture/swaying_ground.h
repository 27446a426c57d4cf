#pragma once
#include "painter.h"

class MapLayout;

// A tile of the painted ground whose woods sway in the wind. Trees are part of the painting. The tile is therefore
// drawn in small patches, and those of their corners that lie in a wood move. Without a graphics chip the ground does
// not move.
class SwayingGround {
public:
    SwayingGround(const MapLayout& map, const Picture& tile, Vec2 from, Vec2 to);  // `from` is the upper left corner
    void Draw(Painter& painter, Vec2 place, float seconds) const;

private:
    struct Patch {
        Picture picture;
        Vec2 corners[4];
        bool sways[4];
    };
    std::vector<Patch> m_patches;
    Picture m_whole;
    Vec2 m_from, m_to;
};
