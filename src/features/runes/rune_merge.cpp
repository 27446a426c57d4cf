#include "rune_merge.h"

#include "base/build_settings.h"
#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/runes/rune_events.h"
#include "rune_cell_ui.h"
#include "rune_formatter.h"
#include "screens/popups.h"

REGISTER_COMPONENT(RuneMerge)

static constexpr size_t kMergeCount = 3;

BaseItem RuneMerge::Price() const {
    const auto kind = RuneFormatter::KindOf(*m_rune);
    const auto row = kind ? kind->FindPrices(m_rune->star + 1) : nullptr;
    return row ? BaseItem(row->compose.id, std::abs(row->compose.quantity), row->compose.Type()) : BaseItem();
}

void RuneMerge::Open(const std::shared_ptr<RuneItem>& rune) {
    m_rune = rune;
    animation->Play("ready");  // moves the icons back, which a merge leaves in the middle
    const bool canGrow = rune->star < BuildSettings::Instance().limitMaxStarRune;
    const Runes list = canGrow ? Profile<HeroEquipment>().Runes().FindMergeable(rune) : Runes{rune};
    for (size_t i = 0; i < runeIcons.size(); ++i)
        RuneCellUI::ShowRune(*runeIcons[i], i < list.size() ? list[i].get() : nullptr);
    RuneItem result = *rune;
    ++result.star;
    result.level = 0;
    const bool isEnough = list.size() >= kMergeCount;
    RuneCellUI::ShowRune(*resultIcon, isEnough ? &result : nullptr);
    details->SetText(Phrases::GetText(canGrow ? "rune/rune_compose_details" : "popup/max_level", {int(kMergeCount)}));
    apply->interactable = isEnough;
    ShowPrice(canGrow ? Price() : BaseItem());
}

// A merge loses the levels of enhanced runes, so it needs a confirmation.
void RuneMerge::Apply() {
    const Runes list = Profile<HeroEquipment>().Runes().FindMergeable(m_rune);
    const bool isEnhanced = std::ranges::any_of(list, [](const auto& rune) { return rune->level > 0; });
    if (!isEnhanced || !Profile<Money>().RequireBalance(Price(), false)) return Merge();  // Merge reports missing money
    Popups::Ask(Phrases::GetText("rune/notify_warning_merge_rune"), WhileAlive(this, [this](bool isYes) {
                    if (isYes) Merge();
                }));
}

void RuneMerge::Merge() {
    RuneBag& runes = Profile<HeroEquipment>().Runes();
    const Runes list = runes.FindMergeable(m_rune);
    if (list.size() < kMergeCount || m_rune->star >= BuildSettings::Instance().limitMaxStarRune) return;
    const BaseItem price = Price();
    if (price.quantity > 0 && !Profile<Money>().Pay(price, "rune_compose")) return;
    const RuneItem before = *m_rune;  // the merge turns *m_rune into the result
    m_rune = runes.Merge(list);
    Profile<HeroEquipment>().SaveSoon();
    RuneEvents::Merged.RaiseGuarded(*m_rune);
    changed.Raise();
    Open(m_rune);
    apply->interactable = false;  // until the animation ends
    for (size_t i = 0; i < runeIcons.size(); ++i) RuneCellUI::ShowRune(*runeIcons[i], i > 0 ? list[i].get() : &before);
    RuneCellUI::ShowRune(*resultIcon, m_rune.get());
    SoundManager::PlaySound("home/rune_success");
    animation->Play("merge", Bind<&RuneMerge::ShowNext>(this));
}

void RuneMerge::ShowNext() {
    if (m_rune) Open(m_rune);
}
