#include "rune_sale.h"

#include "base/build_settings.h"
#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "player/heroes/hero_equipment.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/runes/rune_events.h"
#include "rune_cell_ui.h"
#include "rune_formatter.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/rising_text.h"

REGISTER_COMPONENT(RuneSale)

// Whether the sale needs a confirmation, since the rune is near the maximum stars or level.
static bool IsValuable(const RuneItem& rune) {
    const BuildSettings& limits = BuildSettings::Instance();
    return rune.star >= limits.limitMaxStarRune - 1 || rune.level >= limits.limitMaxEnhanceRune - 5;
}

void RuneSale::Open(const std::shared_ptr<RuneItem>& rune) {
    m_runes.clear();
    if (rune) ToggleRune(rune);
    Show();
}

bool RuneSale::IsChosen(const RuneItem& rune) const {
    return std::ranges::any_of(m_runes, [&](const auto& chosen) { return chosen.get() == &rune; });
}

bool RuneSale::ToggleRune(const std::shared_ptr<RuneItem>& rune) {
    const bool isChosen = IsChosen(*rune);
    if (!isChosen && int(m_runes.size()) >= maxRunes) return true;
    if (!isChosen && rune->isEquipped) {
        Popups::Ask({.text = Phrases::GetText("rune/notify_unequip_all_rune"),
                     .yes = Phrases::GetText("rune/unequip_all_name"),
                     .answer = WhileAlive(this, [this, rune](bool yes) {
                         if (!yes) return;
                         Profile<HeroEquipment>().Runes().UnequipInAllLoadouts(*rune);
                         Profile<HeroEquipment>().SaveSoon();
                         ToggleRune(rune);
                     })});
        return true;
    }
    if (isChosen) std::erase(m_runes, rune);
    else m_runes.push_back(rune);
    Show();
    return true;
}

int RuneSale::TotalCrystals() const {
    int crystals = 0;
    for (const auto& rune : m_runes) {
        const auto kind = RuneFormatter::KindOf(*rune);
        if (const auto row = kind ? kind->FindPrices(rune->star) : nullptr)
            crystals += row->GetSellReward(rune->level).quantity;
    }
    return crystals;
}

void RuneSale::Show() {
    const auto shown = GetCells<RuneCellUI>(*cells, *cell, size_t(maxRunes));
    for (size_t i = 0; i < shown.size(); ++i) {
        shown[i]->index = int(i);
        shown[i]->Show(i < m_runes.size() ? m_runes[i].get() : nullptr);
        shown[i]->tapped.Set<&RuneSale::Remove>(this);
    }
    total->SetPlainText(std::to_string(TotalCrystals()));
    apply->interactable = TotalCrystals() > 0;
    chooseWeakest->interactable = !WeakestToAdd().empty();
    changed.Raise();
}

void RuneSale::Remove(int index) {
    if (size_t(index) >= m_runes.size()) return;
    const auto rune = m_runes[size_t(index)];  // a copy, as ToggleRune changes m_runes
    ToggleRune(rune);
}

// The weaker half of the unequipped runes, valuable ones last, as far as there is room. The other half stays, as a
// small bag may have only good runes.
Runes RuneSale::WeakestToAdd() const {
    Runes bag = Profile<HeroEquipment>().Runes().UnequippedRunes();
    std::ranges::stable_sort(bag, {},
                             [](const auto& rune) { return std::tuple(IsValuable(*rune), rune->level, rune->star); });
    bag.resize((bag.size() + 1) / 2);
    std::erase_if(bag, [this](const auto& rune) { return IsChosen(*rune); });
    bag.resize(std::min(bag.size(), size_t(maxRunes) - m_runes.size()));
    return bag;
}

void RuneSale::ChooseWeakest() {
    const Runes weakest = WeakestToAdd();
    m_runes.insert(m_runes.end(), weakest.begin(), weakest.end());
    Show();
}

void RuneSale::Apply() {
    if (std::ranges::none_of(m_runes, [](const auto& rune) { return IsValuable(*rune); })) return Sell();
    Popups::Ask(Phrases::GetText("rune/notify_warning_sell_rune"), WhileAlive(this, [this](bool yes) {
                    if (yes) Sell();
                }));
}

void RuneSale::Sell() {
    const int crystals = TotalCrystals();
    const Runes sold = std::exchange(m_runes, {});
    if (sold.empty()) return;
    Profile<HeroEquipment>().Runes().RemoveRune(sold);
    const BaseItem price(0, crystals, int(ItemType::Crystal));
    Rewards::Give(price, true, "rune_sell");
    Profile<HeroEquipment>().SaveSoon();
    RuneEvents::Sold.RaiseGuarded(crystals);
    RisingText::Instance().ShowGiftText(price);
    SoundManager::PlaySound("battle/gem_pickup");
    if (Profile<HeroEquipment>().Runes().FreeRunes().empty()) Close();
    else Show();
}
