#include "hero_picker_ui.h"

#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(HeroPickerUI)

void HeroPickerUI::SetData(const std::vector<HeroItem*>& heroes) {
    for (HeroItemUI* place : slots) {
        place->SetSelectData(nullptr);
        place->onSelect.Set<&HeroPickerUI::HandleOnSelect>(this);
    }
    heroList->DestroyChildren();
    for (const HeroItem* hero : heroes) {
        Node& cell = Instantiate(*heroCell, heroList);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<HeroItemUI>()->SetSelectData(hero, false, true);
        cell.Get<HeroItemUI>()->onSelect.Set<&HeroPickerUI::HandleOnSelect>(this);
    }
}

HeroItemUI* HeroPickerUI::FindSlot(int heroId) const {
    const auto place = std::ranges::find_if(slots, [&](HeroItemUI* one) { return one->id == heroId; });
    return place == slots.end() ? nullptr : place->Get();
}

std::vector<int> HeroPickerUI::SelectedHeroIds() const {
    std::vector<int> heroes;
    for (const HeroItemUI* place : slots)
        if (place->id >= 0) heroes.push_back(place->id);
    return heroes;
}

void HeroPickerUI::HandleOnSelect(int heroId) {
    HeroItemUI* place = FindSlot(heroId);
    const bool joins = !place;
    if (joins) place = FindSlot(-1);
    if (!place) return onSlotChange.Raise();  // all are taken
    const HeroItem* hero = Profile<Progress>().GetHeroItem(heroId);
    place->SetSelectData(joins ? hero : nullptr);
    std::vector<HeroItemUI*> cells;
    heroList->GetAll(cells);
    for (HeroItemUI* cell : cells)
        if (cell->id == heroId) cell->SetSelectData(hero, joins, !joins);
    onSlotChange.Raise();
}

void HeroPickerUI::OnClickScroll(int direction) {
    scrollView->ScrollTo(scrollView->Offset() + Vec2{scrollView->ViewSize().x * float(direction), 0}, scrollSeconds);
}
