#include "pick_reward_scene.h"

#include "screens/cells.h"

REGISTER_COMPONENT(PickRewardScene)

void PickRewardScene::OnOpenWith(const SingleItemChoice& choice) {
    m_choice = choice;
    m_cells = GetCells<SelectItemUI>(*items, *itemTemplate, m_choice.items.size());
    for (size_t i = 0; i < m_cells.size(); ++i) {
        m_cells[i]->GetNode().name = "Thing_" + std::to_string(i);
        m_cells[i]->SetData(
            m_choice.items[i], [this](const auto&, int index) { Choose(index); }, int(i));
    }
    const auto before = std::ranges::find_if(
        m_choice.items, [&](const auto& item) { return m_choice.picked && item->IsSameItem(*m_choice.picked); });
    Mark(before == m_choice.items.end() ? -1 : int(before - m_choice.items.begin()));
}

void PickRewardScene::Choose(int index) { Mark(index == m_picked ? -1 : index); }

void PickRewardScene::Mark(int index) {
    m_picked = index;
    for (int i = 0; i < int(m_cells.size()); ++i) m_cells[size_t(i)]->ShowSelected(i == index);
}

void PickRewardScene::Take() {
    m_isConfirmed = true;
    Close();
}

void PickRewardScene::OnDisable() {
    const auto answer = std::exchange(m_choice.onPicked, {});
    if (m_isConfirmed && answer) answer(m_picked < 0 ? nullptr : m_choice.items[size_t(m_picked)]);
}
