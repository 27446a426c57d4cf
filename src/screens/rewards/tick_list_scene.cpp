#include "tick_list_scene.h"

#include "design/texts/phrases.h"
#include "screens/cells.h"

REGISTER_COMPONENT(TickListScene)

void TickListScene::OnOpenWith(const ItemChoice& choice) {
    m_choice = choice;
    m_cells = GetCells<SelectItemUI>(*items, *itemTemplate, m_choice.items.size());
    for (size_t i = 0; i < m_cells.size(); ++i) {
        m_cells[i]->GetNode().name = "Thing_" + std::to_string(i);
        m_cells[i]->SetData(
            m_choice.items[i], [this](const auto&, int index) { Tick(index); }, int(i));
    }
    m_ticked.clear();
    details->SetText(Phrases::GetText("rune/select_rune_description", {m_choice.count}));
    takeButton->interactable = m_choice.count < 1;
}

void TickListScene::Tick(int index) {
    const bool isOff = std::erase(m_ticked, index) > 0;
    if (!isOff && int(m_ticked.size()) >= m_choice.count) return;
    if (!isOff) m_ticked.push_back(index);
    m_cells[size_t(index)]->ShowSelected(!isOff);
    takeButton->interactable = int(m_ticked.size()) >= m_choice.count;
}

void TickListScene::OnDisable() {
    Gifts chosen;
    for (const int index : m_ticked) chosen.push_back(m_choice.items[size_t(index)]);
    if (const auto answer = std::exchange(m_choice.onChosen, {})) answer(chosen);
}
