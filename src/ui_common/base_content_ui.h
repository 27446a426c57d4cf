#pragma once
#include "ui/scroll_view.h"

// A list of cells made from one template. SetData<GiftCell>(gifts) hands each gift, and its place, to the SetData of a
// cell; cells that are too many are hidden and used again later.
class BaseContentUI : public Component {
public:
    Ref<Node> ItemPrefab;        // a template, or an object that is switched off
    Ref<ScrollView> scrollView;  // the cells lie in its content; without one, below this object
    FIELDS(Component, ItemPrefab, scrollView)

    template<class Cell, class Row>
    void SetData(const std::vector<Row>& rows) {
        MakeCells(rows.size());
        for (size_t i = 0; i < rows.size(); ++i) m_cells[i]->template Get<Cell>()->SetData(rows[i], int(i));
    }
    void Select(int index, float seconds = 0);  // scrolls there, and chooses it if cells can be chosen
    Node* Cell(int index) const { return size_t(index) < m_cells.size() ? m_cells[size_t(index)].Get() : nullptr; }

private:
    void MakeCells(size_t count);
    std::vector<Ref<Node>> m_cells;
};
