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

// Missing runes are grey.
static void ShowPlace(Node& icon, const RuneItem* rune, bool isMissing = false) {
    RuneCellUI::ShowRune(icon, rune);
    for (const char* part : {"Icon", "Rim"}) icon.Find(part)->Get<Image>()->grey = isMissing;
}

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
    const bool isEnough = list.size() >= kMergeCount;
    RuneItem needed = *rune;
    needed.level = 0;
    for (size_t i = 0; i < runeIcons.size(); ++i)
        if (i < list.size()) ShowPlace(*runeIcons[i], list[i].get());
        else ShowPlace(*runeIcons[i], canGrow ? &needed : nullptr, true);
    RuneItem result = needed;
    ++result.star;
    ShowPlace(*resultIcon, canGrow ? &result : nullptr, !isEnough);
    if (isEnough) animation->Play("waiting");
    name->SetText(RuneFormatter::Name(*rune));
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
    for (size_t i = 0; i < runeIcons.size(); ++i) ShowPlace(*runeIcons[i], i > 0 ? list[i].get() : &before);
    ShowPlace(*resultIcon, m_rune.get());
    SoundManager::PlaySound("home/rune_success");
    animation->Play("merge", Bind<&RuneMerge::ShowNext>(this));
}

void RuneMerge::ShowNext() {
    if (m_rune) Open(m_rune);
}
