#pragma once
#include "scroll_view.h"

// What a list shows. Only the cells in sight exist; they are used again for others.
class ListSource {
public:
    virtual int CellCount() = 0;
    virtual float CellSize(int index) = 0;                     // along the list, with the gap behind it
    virtual void ShowCell(int index, Node& cell) = 0;          // fills a cell that was another one before
    virtual const Node* CellTemplate(int) { return nullptr; }  // none: that of the list

protected:
    ~ListSource() = default;
};

// A scroll view for any number of entries.
class ListView : public ScrollView {
public:
    Ref<Node> cell;  // template
    FIELDS(ScrollView, cell)

    template<class T>
    void Bind(T* source) {
        m_source = source ? Ref<ListSource>(source, *source) : Ref<ListSource>();
        Reload();
    }
    void Reload(bool keepOffset = false);  // everything may have changed
    void Refresh();                        // the contents of the cells in sight
    void ScrollToCell(int index, float seconds = 0, const Delegate<>& onDone = {});
    Node* FindCell(int index) const;  // none when it is out of sight
    size_t CellsInUse() const { return m_cells.size(); }

protected:
    void OnUpdate() override;
    void OnMoved() override { UpdateVisibleCells(); }

private:
    struct Cell {
        int index;
        Ref<Node> node;
        const Node* cellTemplate;  // the template
    };
    void UpdateVisibleCells();  // cells for what is in sight
    Node& TakeCell(const Node& cellTemplate);
    Ref<ListSource> m_source;
    std::vector<float> m_starts;  // of each cell, and the end
    std::vector<Cell> m_cells, m_spareCells;
};
