#include "base_content_ui.h"

#include "ui/toggle_group.h"
#include "ui/toggle.h"

REGISTER_COMPONENT(BaseContentUI)

void BaseContentUI::MakeCells(size_t count) {
    Node* parent = scrollView && scrollView->content ? scrollView->content.Get() : &GetNode();
    while (ItemPrefab && m_cells.size() < count) {
        Node& cell = Instantiate(*ItemPrefab, parent);
        cell.name = "Cell_" + std::to_string(m_cells.size());
        m_cells.push_back(&cell);
    }
    for (size_t i = 0; i < m_cells.size(); ++i) m_cells[i]->SetActive(i < count);
}

void BaseContentUI::Select(int index, float seconds) {
    Node* cell = Cell(index);
    if (!cell || !cell->IsActiveSelf()) return;
    if (scrollView) {
        const auto& all = cell->Parent()->Children();
        scrollView->ScrollToChild(int(std::ranges::find(all, cell) - all.begin()), seconds);
    }
    if (Toggle* toggle = cell->Get<Toggle>(); toggle && !toggle->on) toggle->Click();
}
