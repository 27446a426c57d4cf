#pragma once
#include "grid.h"

// Frames are worked out anew wherever one is needed: that takes less time than knowing which have changed.
namespace Layout {

Vec2 SizeOf(const Node& node, Vec2 room);  // of its rectangle, in a parent of this size

// The frame of a child inside the opened frame of its parent, of which it may use only a cell.
LayoutFrame PlaceChild(const Node& child, const LayoutFrame& parent, Vec2 low, Vec2 high);

// Calls visit(child, frame) for the active children, in the order of drawing or backwards. `frame` is the
// opened frame of `node`. The visit returns false to stop.
template<class Visit>
bool EachChild(const Node& node, const LayoutFrame& frame, bool backwards, const Visit& visit);

LayoutFrame FrameOf(const Node& node);  // from its canvas down

void MoveToPixel(Node& node, Vec2 pixel);  // a panel beside something in the battle, for one

}  // namespace Layout

template<class Visit>
bool Layout::EachChild(const Node& node, const LayoutFrame& frame, bool backwards, const Visit& visit) {
    const auto& children = node.Children();
    Grid* grid = node.Get<Grid>();
    if (grid) grid->Arrange(frame);
    size_t cellCount = grid ? grid->CellCount() : 0;
    for (size_t k = 0, cellIndex = 0; k < children.size(); ++k) {
        Node& child = *children[backwards ? children.size() - 1 - k : k];
        if (!child.IsActiveSelf()) continue;
        Vec2 low = frame.low, high = frame.high;
        if (grid && cellCount) grid->CellBounds(backwards ? cellCount - 1 - cellIndex : cellIndex, low, high);
        ++cellIndex;
        if (!visit(child, PlaceChild(child, frame, low, high))) return false;
    }
    return true;
}
