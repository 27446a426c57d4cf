#include "rune_merge.h"

#include "base/build_settings.h"
#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/runes/rune_news.h"
#include "rune_cell_ui.h"
#include "rune_words.h"
#include "screens/popups.h"

REGISTER_COMPONENT(RuneMerge)

static constexpr size_t kNeeded = 3;

BaseItem RuneMerge::Price() const {
    const auto kind = RuneWords::KindOf(*m_rune);
    const auto row = kind ? kind->GetRuneCompose(m_rune->star + 1) : nullptr;
    return row ? BaseItem(row->compose.id, std::abs(row->compose.quantity), row->compose.Type()) : BaseItem();
}

void RuneMerge::Open(const std::shared_ptr<RuneItem>& rune) {
    m_rune = rune;
    circle->Play("ready");  // a merge leaves all stones in the middle
    const bool canGrow = rune->star < BuildSettings::Instance().limitMaxStarRune;
    const Runes list = canGrow ? Profile<Accessory>().Runes().FindToMerge(rune) : Runes{rune};
    for (size_t i = 0; i < stones.size(); ++i) RuneCellUI::Draw(*stones[i], i < list.size() ? list[i].get() : nullptr);
    RuneItem result = *rune;
    ++result.star, result.level = 0;
    const bool isEnough = list.size() >= kNeeded;
    RuneCellUI::Draw(*better, isEnough ? &result : nullptr);
    details->Write(Phrases::GetText(canGrow ? "rune/rune_compose_details" : "popup/max_level", {int(kNeeded)}));
    act->interactable = isEnough;
    ShowPrice(canGrow ? Price() : BaseItem());
}

// What went into an enhanced one took him hours.
void RuneMerge::Act() {
    const Runes list = Profile<Accessory>().Runes().FindToMerge(m_rune);
    const bool isEnhanced = std::ranges::any_of(list, [](const auto& rune) { return rune->level > 0; });
    if (!isEnhanced || !Profile<Money>().CheckCanBuyItem(Price(), false)) return Merge();  // or hear what he lacks
    Popups::Ask(Phrases::GetText("rune/notify_warning_merge_rune"), WhileAlive(this, [this](bool isYes) {
                    if (isYes) Merge();
                }));
}

void RuneMerge::Merge() {
    RuneBag& runes = Profile<Accessory>().Runes();
    const Runes list = runes.FindToMerge(m_rune);
    if (list.size() < kNeeded || m_rune->star >= BuildSettings::Instance().limitMaxStarRune) return;
    const BaseItem price = Price();
    if (price.quantity > 0 && !Profile<Money>().Pay(price, "rune_compose")) return;
    const RuneItem before = *m_rune;  // which grows into the better one
    m_rune = runes.Merge(list);
    Profile<Accessory>().SaveSoon();
    RuneNews::Composed.RaiseGuarded(*m_rune);
    changed.Raise();
    Open(m_rune);
    act->interactable = false;  // until the next ones are seen
    for (size_t i = 0; i < stones.size(); ++i) RuneCellUI::Draw(*stones[i], i > 0 ? list[i].get() : &before);
    RuneCellUI::Draw(*better, m_rune.get());
    SoundManager::PlaySound("home/rune_success");
    circle->Play("merge", Bind<&RuneMerge::ShowNext>(this));
}

void RuneMerge::ShowNext() {
    if (m_rune) Open(m_rune);
}
