#include "hero_picker_ui.h"

#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(HeroPickerUI)

void HeroPickerUI::SetData(const std::vector<HeroItem*>& heroes) {
    for (HeroItemUI* slot : slots) {
        slot->SetDataWithoutBadge(nullptr);
        slot->onSelect.Set<&HeroPickerUI::ToggleHero>(this);
    }
    heroList->DestroyChildren();
    for (const HeroItem* hero : heroes) {
        Node& cell = Instantiate(*heroCell, heroList);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<HeroItemUI>()->SetDataWithoutBadge(hero, false, true);
        cell.Get<HeroItemUI>()->onSelect.Set<&HeroPickerUI::ToggleHero>(this);
    }
}

HeroItemUI* HeroPickerUI::FindSlot(int heroId) const {
    const auto slot = std::ranges::find_if(slots, [&](HeroItemUI* item) { return item->id == heroId; });
    return slot == slots.end() ? nullptr : slot->Get();
}

std::vector<int> HeroPickerUI::SelectedHeroIds() const {
    std::vector<int> heroes;
    for (const HeroItemUI* slot : slots)
        if (slot->id >= 0) heroes.push_back(slot->id);
    return heroes;
}

void HeroPickerUI::ToggleHero(int heroId) {
    HeroItemUI* slot = FindSlot(heroId);
    const bool isAdded = !slot;
    if (isAdded) slot = FindSlot(-1);
    if (!slot) return onSlotChange.Raise();  // all slots are occupied
    const HeroItem* hero = Profile<Progress>().GetHeroItem(heroId);
    slot->SetDataWithoutBadge(isAdded ? hero : nullptr);
    std::vector<HeroItemUI*> cells;
    heroList->GetAll(cells);
    for (HeroItemUI* cell : cells)
        if (cell->id == heroId) cell->SetDataWithoutBadge(hero, isAdded, !isAdded);
    onSlotChange.Raise();
}

void HeroPickerUI::OnClickScroll(int direction) {
    scrollView->ScrollTo(scrollView->Offset() + Vec2{scrollView->ViewSize().x * float(direction), 0}, scrollSeconds);
}
