#include "rune_enhance.h"

#include "base/build_settings.h"
#include "base/chance.h"
#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "hud/fully_grown.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/runes/rune_news.h"
#include "rune_cell_ui.h"
#include "rune_words.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RuneEnhance)

static std::vector<RewardItemData> PriceOf(const RuneItem& rune) {
    const auto kind = RuneWords::KindOf(rune);
    const auto row = kind ? kind->GetRuneEnhance(rune.level + 1) : nullptr;
    return row ? row->GetEnhanceSpentItem(rune.star) : std::vector<RewardItemData>();
}

static float ChanceOf(const RuneItem& rune) {
    const auto kind = RuneWords::KindOf(rune);
    return kind ? kind->GetChanceRate(rune.level + 1) : 0;
}

float RuneEnhance::Bonus() const {
    float bonus = m_rune->enhanceRatioBonus;
    for (const DustUI* dust : dusts) bonus += dust->bonus * float(dust->Used()) * ChanceOf(*m_rune);
    return bonus;
}

void RuneEnhance::ShowChance() {
    chance->Write(Phrases::GetText("rune/rune_enhance_rate", {ChanceOf(*m_rune), Bonus()}));
    for (DustUI* dust : dusts) dust->Show(ChanceOf(*m_rune) + Bonus() >= 100);
}

void RuneEnhance::Open(const std::shared_ptr<RuneItem>& rune) {
    if (rune != m_rune) Stop(), altar->Play("still");  // nobody wants to pay for one that he only looks at
    m_rune = rune;
    for (DustUI* dust : dusts) {
        dust->changed.Set<&RuneEnhance::ShowChance>(this);
        dust->Begin();
    }
    RuneCellUI::Draw(*stone, rune.get());
    details->Write(RuneWords::Name(*rune));
    before->Write(RuneWords::Stats(*rune));
    const bool canGrow = rune->level < BuildSettings::Instance().limitMaxEnhanceRune;
    RuneItem next = *rune;
    ++next.level;
    after->Write(canGrow ? RuneWords::Stats(next) : "--");
    chance->GetNode().Parent()->SetActive(canGrow);
    for (const auto& [label, type] : {std::pair(gems.Get(), ItemType::Gem), {crystals.Get(), ItemType::Crystal}}) {
        int quantity = 0;
        for (const RewardItemData& part : PriceOf(*rune))
            if (part.ItemType() == type) quantity = std::abs(part.quantity);
        label->GetNode().Parent()->SetActive(canGrow && quantity > 0);
        label->WritePlain(std::to_string(quantity));
    }
    act->interactable = canGrow && !m_goesOn;
    byItself->interactable = canGrow;
    byItself->GetNode().Find("Label")->Get<Text>()->Show(m_goesOn ? "button/btn_stop" : "button/btn_auto");
}

// He may look at the next one by then, or at something else.
static Routine Cheering(ScreenStack& screens, std::shared_ptr<RuneItem> grown) {
    constexpr float kBlow = 1.2f;
    co_await Seconds(kBlow);
    screens.PopUp(FullyGrown{.runes = {grown}});
}

bool RuneEnhance::Try() {
    if (m_rune->level >= BuildSettings::Instance().limitMaxEnhanceRune)
        return Popups::Tell(Phrases::GetText("worldmap/limit_level")), false;
    Money& money = Profile<Money>();
    std::vector<BaseItem> price;
    for (const RewardItemData& part : PriceOf(*m_rune))
        if (part.quantity != 0) price.emplace_back(part.id, std::abs(part.quantity), part.Type());
    if (price.empty()) return false;
    for (const DustUI* dust : dusts)
        if (dust->Used() > 0) price.emplace_back(0, dust->Used(), int(dust->Type()));
    for (const BaseItem& part : price)
        if (!money.CheckCanBuyItem(part, true, {}, "rune_enhance")) return false;
    for (const BaseItem& part : price) money.Pay(part, "rune_enhance");

    const bool isSuccess = Chance::Range(0.f, 100.f) < ChanceOf(*m_rune) + Bonus();
    m_rune->Enhance(isSuccess);
    Profile<Accessory>().SaveSoon();
    RuneNews::Enhanced.RaiseGuarded(*m_rune, isSuccess);
    SoundManager::PlaySound(isSuccess ? "home/rune_success" : "home/rune_fail");
    altar->Play("strike");
    altar->Play(isSuccess ? "success" : "failure");
    changed.Raise();
    Open(m_rune);
    if (isSuccess && m_rune->level >= BuildSettings::Instance().limitMaxEnhanceRune) {
        Stop();
        ScreenStack::Instance().Start(Cheering(ScreenStack::Instance(), m_rune));
    }
    return true;
}

void RuneEnhance::Act() { Try(); }

void RuneEnhance::GoOn() {
    if (m_goesOn) return Stop();
    m_goesOn = true;
    InvokeRepeating<&RuneEnhance::TryAgain>(0.1f, 1.5f);
}

void RuneEnhance::TryAgain() {
    const bool isInFront = ScreenStack::Instance().Front() == GetNode().GetInParents<Screen>();
    if (!isInFront) return;  // nothing is spent behind a question
    const Node& gemPrice = *gems->GetNode().Parent();
    const bool costGems = gemPrice.IsActive();
    if (!Try() || (gemPrice.IsActive() && !costGems)) Stop();  // he began when it cost only crystals
}

void RuneEnhance::Stop() {
    CancelInvoke<&RuneEnhance::TryAgain>();
    if (std::exchange(m_goesOn, false) && m_rune) Open(m_rune);
}
