#pragma once
#include "scroll_view.h"

// Provides the entries of a ListView. Only the visible entries have a cell object; cells that scroll out of sight are
// reused.
class ListSource {
public:
    virtual int CellCount() = 0;
    virtual float CellSize(int index) = 0;             // along the scroll direction, including the gap after the cell
    virtual void ShowCell(int index, Node& cell) = 0;  // must set everything: the cell may have shown another entry
    virtual const Node* CellTemplate(int) { return nullptr; }  // null: the list's `cell`

protected:
    ~ListSource() = default;
};

// A scroll view for any number of entries.
class ListView : public ScrollView {
public:
    Ref<Node> cell;  // the template for all entries, unless the source provides others
    FIELDS(ScrollView, cell)

    template<class T>
    void Bind(T* source) {
        m_source = source ? Ref<ListSource>(source, *source) : Ref<ListSource>();
        Reload();
    }
    void Reload(bool keepOffset = false);  // when entries were added, removed or changed
    void Refresh();                        // only updates the contents of the visible cells
    void ScrollToCell(int index, float seconds = 0, const Delegate<>& onDone = {});
    Node* FindCell(int index) const;  // null when it is out of sight
    size_t CellsInUse() const { return m_cells.size(); }

protected:
    void OnUpdate() override;
    void OnMoved() override { UpdateVisibleCells(); }

private:
    struct Cell {
        int index;
        Ref<Node> node;
        const Node* cellTemplate;
    };
    void UpdateVisibleCells();  // creates and recycles cells for the current offset
    Node& TakeCell(const Node& cellTemplate);
    Ref<ListSource> m_source;
    std::vector<float> m_starts;  // the offset of each cell, then the total length
    std::vector<Cell> m_cells, m_spareCells;
};
