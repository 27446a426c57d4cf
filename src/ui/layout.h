#pragma once
#include "grid.h"

// Computes where objects are on the screen. Frames are never cached: computing one is cheaper than tracking changes.
namespace Layout {

Vec2 SizeOf(const Node& node, Vec2 room);  // the size of its Rect, inside a parent of size `room`

// The frame of a child in the cell from `low` to `high`. `parent` must already include AdjustChildFrame.
LayoutFrame PlaceChild(const Node& child, const LayoutFrame& parent, Vec2 low, Vec2 high);

// Calls visit(child, childFrame) for all active children, in drawing order or backwards, until it returns false.
// `frame` is the frame of `node` and must already include AdjustChildFrame.
template<class Visit>
bool EachChild(const Node& node, const LayoutFrame& frame, bool backwards, const Visit& visit);

LayoutFrame FrameOf(const Node& node);

// Moves the object's pivot to this pixel, for example to place a panel beside something in the battle.
void MoveToPixel(Node& node, Vec2 pixel);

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
