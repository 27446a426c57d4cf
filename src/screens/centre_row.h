#pragma once
#include "ui/grid.h"
#include "ui/layout.h"
#include "ui/scroll_view.h"

// Centres a row of cards if all of them fit into the view. Otherwise the row begins at the left and can be scrolled.
inline void CentreRow(const ScrollView& view, Node& row) {
    Grid& grid = *row.Get<Grid>();
    grid.padding.left = grid.padding.right;  // an earlier call may have changed it
    const float room = view.ViewSize().x - Layout::SizeOf(row, view.ViewSize()).x;
    grid.padding.left += std::max(room, 0.f) / 2;
}
