#pragma once
#include "engine/engine.h"

// The cells of a list, one for each entry: copies of `model` below `parent`, made when the list first outgrows them and
// hidden while it is shorter.
//     const auto cells = Cells<GiftCell>(grid, *cell, gifts.size());
template<class Cell>
std::vector<Cell*> GetCells(Node& parent, const Node& model, size_t count) {
    std::vector<Cell*> cells;
    for (Node* child : parent.Children())
        if (Cell* cell = child == &model ? nullptr : child->Get<Cell>()) cells.push_back(cell);
    while (cells.size() < count) cells.push_back(Instantiate(model, &parent).Get<Cell>());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->GetNode().SetActive(i < count);
    cells.resize(count);
    return cells;
}
