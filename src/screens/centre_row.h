#pragma once
#include "ui/grid.h"
#include "ui/layout.h"
#include "ui/scroll_view.h"

// Cards in a row that can be scrolled begin at its left; so few that all are seen stand in its middle.
inline void CentreRow(const ScrollView& view, Node& row) {
    Grid& grid = *row.Get<Grid>();
    grid.padding.left = grid.padding.right;
    const float room = view.ViewSize().x - Layout::SizeOf(row, view.ViewSize()).x;
    grid.padding.left += std::max(room, 0.f) / 2;
}
