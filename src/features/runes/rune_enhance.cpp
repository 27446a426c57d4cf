#include "rune_enhance.h"

#include "base/build_settings.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "hud/max_level_items.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/runes/rune_events.h"
#include "rune_cell_ui.h"
#include "rune_formatter.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RuneEnhance)

static int HighestLevel() { return BuildSettings::Instance().limitMaxEnhanceRune; }

static std::vector<RewardItemData> PriceOf(const RuneItem& rune) {
    const auto kind = RuneFormatter::KindOf(rune);
    const auto row = kind ? kind->FindEnhancement(rune.level + 1) : nullptr;
    return row ? row->GetPrices(rune.star) : std::vector<RewardItemData>();
}

static int PriceIn(ItemType currency, const RuneItem& rune) {
    for (const RewardItemData& part : PriceOf(rune))
        if (part.ItemType() == currency) return std::abs(part.quantity);
    return 0;
}

static float ChanceOf(const RuneItem& rune) {
    const auto kind = RuneFormatter::KindOf(rune);
    return kind ? kind->GetEnhanceChance(rune.level + 1) : 0;
}

float RuneEnhance::ChanceBonus() const {
    float bonus = m_rune->enhanceChanceBonus;
    for (const DustUI* dust : dusts) bonus += dust->bonus * float(dust->Used()) * ChanceOf(*m_rune);
    return bonus;
}

void RuneEnhance::ShowChance() {
    const float total = ChanceOf(*m_rune) + ChanceBonus();
    chance->SetText(Phrases::GetText("rune/rune_enhance_rate", {ChanceOf(*m_rune), ChanceBonus()}));
    chanceBar->Set(total / 100);
    for (DustUI* dust : dusts) dust->Show(m_rune->level < HighestLevel() && total < 100);
}

void RuneEnhance::Open(const std::shared_ptr<RuneItem>& rune) {
    if (rune != m_rune) {
        StopAuto();  // must not spend money on a newly selected rune
        animation->Play("still");
    }
    m_rune = rune;
    for (DustUI* dust : dusts) {
        dust->changed.Set<&RuneEnhance::ShowChance>(this);
        dust->Reset();
    }
    RuneCellUI::ShowRune(*runeIcon, rune.get());
    details->SetText(RuneFormatter::Name(*rune));
    before->SetText(RuneFormatter::Stats(*rune));
    setText->SetText(RuneFormatter::SetBonus(*rune));
    level->SetText(Phrases::GetText("gameplay/level") + " " + std::to_string(rune->level) + "/" +
                   std::to_string(HighestLevel()));
    const bool canGrow = rune->level < HighestLevel();
    RuneItem next = *rune;
    ++next.level;
    after->SetText(canGrow ? RuneFormatter::Stats(next) : "--");
    chance->GetNode().Parent()->SetActive(canGrow);
    for (const auto& [label, type] : {std::pair(gems.Get(), ItemType::Gem), {crystals.Get(), ItemType::Crystal}}) {
        const int quantity = PriceIn(type, *rune);
        label->GetNode().Parent()->SetActive(canGrow && quantity > 0);
        label->SetPlainText(std::to_string(quantity));
    }
    apply->interactable = canGrow && !m_isAuto;
    autoEnhance->interactable = canGrow;
    autoEnhance->GetNode().Find("Label")->Get<Text>()->ShowKey(m_isAuto ? "button/btn_stop" : "button/btn_auto");
}

// Runs on the screen stack, since the player may leave this panel during the animation.
static Routine ShowMaxLevelLater(ScreenStack& screens, std::shared_ptr<RuneItem> rune) {
    constexpr float kAnimationSeconds = 1.2f;
    co_await Seconds(kAnimationSeconds);
    screens.PopUp(MaxLevelItems{.runes = {rune}});
}

bool RuneEnhance::TryEnhance() {
    const auto parts = PriceOf(*m_rune);
    if (m_rune->level >= HighestLevel() || parts.empty()) return false;
    Money& money = Profile<Money>();
    std::vector<BaseItem> price;
    for (const RewardItemData& part : parts)
        if (part.quantity != 0) price.emplace_back(part.id, std::abs(part.quantity), part.Type());
    for (const DustUI* dust : dusts)
        if (dust->Used() > 0) price.emplace_back(0, dust->Used(), int(dust->Type()));
    for (const BaseItem& part : price)
        if (!money.RequireBalance(part, true, {}, "rune_enhance")) return false;
    for (const BaseItem& part : price) money.Pay(part, "rune_enhance");

    const bool isSuccess = Random::Range(0.f, 100.f) < ChanceOf(*m_rune) + ChanceBonus();
    m_rune->ApplyEnhancement(isSuccess);
    Profile<HeroEquipment>().SaveSoon();
    RuneEvents::Enhanced.RaiseGuarded(*m_rune, isSuccess);
    SoundManager::PlaySound(isSuccess ? "home/rune_success" : "home/rune_fail");
    animation->Play("strike");
    animation->Play(isSuccess ? "success" : "failure");
    changed.Raise();
    Open(m_rune);
    if (isSuccess && m_rune->level >= HighestLevel()) {
        StopAuto();
        ScreenStack::Instance().Start(ShowMaxLevelLater(ScreenStack::Instance(), m_rune));
    }
    return true;
}

void RuneEnhance::Apply() { TryEnhance(); }

void RuneEnhance::ToggleAuto() {
    if (m_isAuto) return StopAuto();
    m_isAuto = true;
    InvokeRepeating<&RuneEnhance::RepeatEnhance>(0, 1.5f);
}

void RuneEnhance::RepeatEnhance() {
    const bool isInFront = ScreenStack::Instance().Front() == GetNode().GetInParents<Screen>();
    if (!isInFront) return;  // spend nothing behind a popup
    const bool didCostGems = PriceIn(ItemType::Gem, *m_rune) > 0;
    if (!TryEnhance()) return StopAuto();
    if (!didCostGems && PriceIn(ItemType::Gem, *m_rune) > 0) StopAuto();  // the next try would cost gems
}

void RuneEnhance::StopAuto() {
    CancelInvoke<&RuneEnhance::RepeatEnhance>();
    if (std::exchange(m_isAuto, false) && m_rune) Open(m_rune);
}
