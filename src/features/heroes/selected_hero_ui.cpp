#include "selected_hero_ui.h"

#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(SelectedHeroUI)

void SelectedHeroUI::SetData(const std::vector<HeroItem*>& heroes) {
    for (HeroItemUI* place : listHeroSelected) {
        place->SetSelectData(nullptr);
        place->onSelect.Set<&SelectedHeroUI::HandleOnSelect>(this);
    }
    layout->DestroyChildren();
    for (const HeroItem* hero : heroes) {
        Node& cell = Instantiate(*heroCell, layout);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<HeroItemUI>()->SetSelectData(hero, false, true);
        cell.Get<HeroItemUI>()->onSelect.Set<&SelectedHeroUI::HandleOnSelect>(this);
    }
}

HeroItemUI* SelectedHeroUI::PlaceOf(int heroId) const {
    const auto place = std::ranges::find_if(listHeroSelected, [&](HeroItemUI* one) { return one->id == heroId; });
    return place == listHeroSelected.end() ? nullptr : place->Get();
}

std::vector<int> SelectedHeroUI::GetHeroesIdSelected() const {
    std::vector<int> heroes;
    for (const HeroItemUI* place : listHeroSelected)
        if (place->id >= 0) heroes.push_back(place->id);
    return heroes;
}

void SelectedHeroUI::HandleOnSelect(int heroId) {
    HeroItemUI* place = PlaceOf(heroId);
    const bool joins = !place;
    if (joins) place = PlaceOf(-1);
    if (!place) return onSlotChange.Raise();  // all are taken
    const HeroItem* hero = Profile<Progress>().GetHeroItem(heroId);
    place->SetSelectData(joins ? hero : nullptr);
    std::vector<HeroItemUI*> cells;
    layout->GetAll(cells);
    for (HeroItemUI* cell : cells)
        if (cell->id == heroId) cell->SetSelectData(hero, joins, !joins);
    onSlotChange.Raise();
}

void SelectedHeroUI::OnClickScroll(int direction) {
    baseScrollView->ScrollTo(baseScrollView->Offset() + Vec2{baseScrollView->ViewSize().x * float(direction), 0},
                             timeScroll);
}
