#pragma once
#include "engine/engine.h"

// Returns `count` copies of `model` below `parent`, one for each entry of a list. Missing copies are created, surplus
// ones are hidden for later use.
//     const auto cells = GetCells<GiftCell>(grid, *cell, gifts.size());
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
