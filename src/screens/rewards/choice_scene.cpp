#include "choice_scene.h"

#include "design/texts/phrases.h"
#include "screens/cells.h"

REGISTER_COMPONENT(ChoiceScene)

void ChoiceScene::OnSet(const ItemChoice& choice) {
    m_choice = choice;
    m_places.assign(size_t(std::max(m_choice.count, 0)), nullptr);
    const auto cells = Cells<SelectItemUI>(*things, *thing, m_choice.items.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Thing_" + std::to_string(i);
        cells[i]->SetData(
            m_choice.items[i], [this](const auto& item, int) { Choose(item); }, int(i));
    }
    ShowChosen();
}

Gifts ChoiceScene::Chosen() const {
    Gifts chosen;
    std::ranges::copy_if(m_places, std::back_inserter(chosen), [](const auto& item) { return item != nullptr; });
    return chosen;
}

void ChoiceScene::Choose(const std::shared_ptr<BaseItem>& item) {
    if (const auto same = std::ranges::find(m_places, item); m_choice.isEachOnce && same != m_places.end())
        return PutBack(int(same - m_places.begin()));
    const auto free = std::ranges::find(m_places, nullptr);
    if (free == m_places.end()) return;
    *free = item;
    ShowChosen();
}

void ChoiceScene::PutBack(int index) {
    m_places[size_t(index)] = nullptr;
    ShowChosen();
}

std::string ChoiceScene::Details(int chosen) const {
    return Phrases::GetText("popup/selected_item_info", {chosen, m_choice.count});
}

void ChoiceScene::ShowChosen() {
    const auto cells = Cells<SelectItemUI>(*places, *place, m_places.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Place_" + std::to_string(i);
        cells[i]->SetData(
            m_places[i], [this](const auto&, int index) { PutBack(index); }, int(i));
    }
    const auto offered = Cells<SelectItemUI>(*things, *thing, m_choice.items.size());
    for (size_t i = 0; i < offered.size(); ++i)
        offered[i]->ActiveSelectGo(m_choice.isEachOnce && std::ranges::count(m_places, m_choice.items[i]));
    const int chosen = int(Chosen().size());
    details->Write(Details(chosen));
    take->interactable = chosen > 0 && chosen == m_choice.count;
}

void ChoiceScene::Take() {
    m_isTaken = true;
    Close();
}

void ChoiceScene::OnDisable() {
    const auto answer = std::exchange(m_choice.onChosen, {});
    if (m_isTaken && answer) answer(Chosen());
}
