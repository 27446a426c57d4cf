#include "choice_scene.h"

#include "design/texts/phrases.h"
#include "screens/cells.h"

REGISTER_COMPONENT(ChoiceScene)

void ChoiceScene::OnOpenWith(const ItemChoice& choice) {
    m_choice = choice;
    m_slots.assign(size_t(std::max(m_choice.count, 0)), nullptr);
    const auto cells = GetCells<SelectItemUI>(*items, *itemTemplate, m_choice.items.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Thing_" + std::to_string(i);
        cells[i]->SetData(
            m_choice.items[i], [this](const auto& item, int) { Choose(item); }, int(i));
    }
    if (!choice.price.empty()) takeButton->GetNode().Find("Label")->Get<Text>()->SetPlainText(choice.price);
    if (gifts) gifts->SetData(choice.others);
    ShowChosen();
}

Gifts ChoiceScene::ChosenItems() const {
    Gifts chosen;
    std::ranges::copy_if(m_slots, std::back_inserter(chosen), [](const auto& item) { return item != nullptr; });
    return chosen;
}

void ChoiceScene::Choose(const std::shared_ptr<BaseItem>& item) {
    if (const auto same = std::ranges::find(m_slots, item); m_choice.isEachOnce && same != m_slots.end())
        return PutBack(int(same - m_slots.begin()));
    if (m_slots.size() == 1) m_slots[0] = nullptr;  // a tap on another item changes the choice
    const auto freeSlot = std::ranges::find(m_slots, nullptr);
    if (freeSlot == m_slots.end()) return;
    *freeSlot = item;
    ShowChosen();
}

void ChoiceScene::PutBack(int index) {
    m_slots[size_t(index)] = nullptr;
    ShowChosen();
}

std::string ChoiceScene::Details(int chosen) const {
    if (!m_choice.text.empty()) return m_choice.text;
    return Phrases::GetText("popup/selected_item_info", {chosen, m_choice.count});
}

void ChoiceScene::ShowChosen() {
    const auto cells = GetCells<SelectItemUI>(*slots, *slotTemplate, m_slots.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Place_" + std::to_string(i);
        cells[i]->SetData(
            m_slots[i], [this](const auto&, int index) { PutBack(index); }, int(i));
    }
    const auto offered = GetCells<SelectItemUI>(*items, *itemTemplate, m_choice.items.size());
    for (size_t i = 0; i < offered.size(); ++i)
        offered[i]->ShowSelected(m_choice.isEachOnce && std::ranges::count(m_slots, m_choice.items[i]));
    const int chosen = int(ChosenItems().size());
    details->SetText(Details(chosen));
    takeButton->interactable = chosen > 0 && chosen == m_choice.count;
}

void ChoiceScene::Take() {
    if (!m_choice.price.empty()) return m_choice.onChosen(ChosenItems());
    m_isConfirmed = true;
    Close();
}

void ChoiceScene::OnDisable() {
    const auto answer = std::exchange(m_choice.onChosen, {});
    if (m_isConfirmed && answer) answer(ChosenItems());
}
