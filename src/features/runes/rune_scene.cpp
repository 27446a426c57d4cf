#include "rune_scene.h"

#include "design/base_data.h"
#include "design/config_statics.h"
#include "design/goods/rune_summon_data.h"
#include "design/texts/localize_utils.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/heroes/hero_item_ui.h"
#include "features/heroes/hero_shop.h"
#include "features/worldmap/hub_hooks.h"
#include "hero_rune_set_stats.h"
#include "player/base_user.h"
#include "player/heroes/accessory.h"
#include "player/heroes/hero_strength.h"
#include "player/info.h"
#include "player/money.h"
#include "player/runes/rune_news.h"
#include "player/runes/rune_utils.h"
#include "rune_words.h"
#include "screens/cells.h"
#include "screens/path_utils.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

REGISTER_COMPONENT(RuneScene)

static const HubHooks::Button button(15, HubHooks::ROOMS, "WorldMap/Runes");

static Data::RuneData& Runes() { return Profile<Accessory>().RuneData(); }

bool RuneScene::IsWorn(const Data::RuneItem& rune) { return Runes().CheckExistsRuneEquip(s_hero, rune); }
int RuneScene::FreeSlot() {
    for (int slot = 0; slot < Data::RuneData::kSlots; ++slot)
        if (!Runes().GetHeroRune(s_hero, slot)) return slot;
    return -1;
}

void RuneScene::OnSet(const std::any& data) {
    if (const int* hero = std::any_cast<int>(&data)) s_hero = *hero;
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->place = int(i);
        slots[i]->Tapped.Set<&RuneScene::TapSlot>(this);
    }
    for (RuneBench* bench : benches) {
        bench->Changed.Set<&RuneScene::Show>(this);
        bench->Left.Set<&RuneScene::CloseBench>(this);
    }
    sets->Choose(Runes().SetsIndex());
    Show();
}

// ---- What is seen

void RuneScene::ShowLocks() {
    int index = 0;
    for (Node* set : sets->GetNode().Children())
        if (Node* lock = set->Find("Lock")) lock->SetActive(!Runes().CheckUnlockRuneSet(index++));
}

void RuneScene::Show() {
    ShowHeroes();
    ShowLocks();
    const bool isLocked = !Profile<Info>().CheckUnlockHero(s_hero);
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Show(Runes().GetHeroRune(s_hero, int(i)).get());
        slots[i]->GetNode().Find("Lock")->SetActive(isLocked);
        slots[i]->chosen->SetActive(int(i) == m_slot);
    }
    ShowBag();
    ShowRune();
}

void RuneScene::ShowHeroes() {
    std::vector<HeroItem*> all = Profile<Info>().GetListSortedHero();
    std::erase_if(
        all, [](const HeroItem* hero) { return std::ranges::count(ConfigStatics::LIST_HERO_ID_SKIP, hero->Id) > 0; });
    std::ranges::stable_partition(all, &HeroItem::IsUnlock);
    const auto cells = Cells<HeroItemUI>(*heroes, *heroCell, all.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Hero_" + std::to_string(all[i]->Id);
        cells[i]->SetData(*all[i], all[i]->Id == s_hero);
        cells[i]->OnSelect.Set<&RuneScene::ChooseHero>(this);
    }
    const HeroItem* hero = Profile<Info>().GetHeroItem(s_hero);
    portrait->sprite = PathUtils::HeroLargeIcon(s_hero, hero ? hero->GetSkinSelectedId() : 0);
}

void RuneScene::ShowBag() {
    m_bag = Runes().GetRunes();
    // The strongest first, or kinds together.
    std::ranges::stable_sort(m_bag, [](const auto& a, const auto& b) {
        const auto strength = [](const auto& rune) { return std::pair(-rune->Star, -rune->Level); };
        return s_order == 0 ? std::pair(strength(a), a->Id) < std::pair(strength(b), b->Id)
                            : std::pair(a->Id, strength(a)) < std::pair(b->Id, strength(b));
    });
    const bool hasRoom = !m_bag.empty() && !Runes().CheckLimitNumber(1);
    const auto cells = Cells<RuneCellUI>(*bag, *runeCell, m_bag.size() + hasRoom);
    if (hasRoom) {
        cells.back()->GetNode().name = "More";
        cells.back()->Show(nullptr);
        cells.back()->Tapped.Set<&RuneScene::AskForMore>(this);
    }
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->GetNode().Find("More")->SetActive(i == m_bag.size());
    bool hasNew = false;
    for (size_t i = 0; i < m_bag.size(); ++i) {
        cells[i]->GetNode().name = "Bag_" + std::to_string(i);
        cells[i]->place = int(i);
        cells[i]->Show(m_bag[i].get());
        cells[i]->chosen->SetActive(!m_bench && m_bag[i] == m_rune);
        cells[i]->forSale->SetActive(m_bench && m_bench->IsChosen(*m_bag[i]));
        cells[i]->Tapped.Set<&RuneScene::TapBag>(this);
        hasNew |= m_bag[i]->IsShowNewRune();
        m_bag[i]->SetShowNewRune(false);  // it has been seen now
    }
    if (hasNew) Profile<Accessory>().AddStackSaveData();
    room->WritePlain(std::to_string(m_bag.size()) + "/" + std::to_string(Runes().limitNumber));
    emptyBag->SetActive(m_bag.empty());
}

void RuneScene::ShowRune() {
    if (m_rune && !std::ranges::count(m_bag, m_rune) && !IsWorn(*m_rune))
        m_rune = nullptr;  // sold, merged, or on another hero
    info->SetActive(m_rune != nullptr);
    choose->SetActive(!m_rune);
    if (!m_rune) return;
    RuneCellUI::Draw(*stone, m_rune.get());
    name->Write(RuneWords::Name(*m_rune));
    stats->Write(RuneWords::Stats(*m_rune));
    set->Write(WhatItBrings());
    wear->SetActive(IsInBag());
    takeOff->SetActive(!IsInBag());
}

// In place of the one that is there, or with others of its kind.
std::string RuneScene::WhatItBrings() const {
    const auto there = m_slot < 0 ? nullptr : Runes().GetHeroRune(s_hero, m_slot);
    if (IsInBag() && there) {
        const Data::Runes before = Runes().GetHeroRunes(s_hero);
        Data::Runes after = before;
        std::ranges::replace(after, there, m_rune);
        return LocalizeUtils::GetText("rune/instead_of", {RuneWords::Name(*there)}) + "\n" +
               HeroRuneSetStats::GetStatsFormat(before, after, gain, loss);
    }
    std::string sets;
    for (const int index : Runes().GetSetsRuneEquip(*m_rune))
        sets += (sets.empty() ? "" : ".") + std::to_string(index + 1);
    if (!sets.empty()) sets = "\n" + LocalizeUtils::GetText("rune/equip_in_set", {sets});
    return RuneWords::Set(*m_rune) + sets;
}

void RuneScene::ShowChange(const Data::Runes& before) {
    const std::string words = HeroRuneSetStats::GetStatsFormat(before, Runes().GetHeroRunes(s_hero), gain, loss);
    if (words.empty()) return;
    change->Write(words.substr(0, words.size() - 1));  // without the last line's end
    changed->Play("show");
}

// ---- What is tapped

void RuneScene::ChooseHero(int hero) {
    s_hero = hero, m_slot = -1;
    if (m_bench) CloseBench();
    Show();
}

// Two are free, the others are sold one after the other.
void RuneScene::BuySet(int index) {
    const auto row = BaseData::Instance().GetLocalData<RuneSummonItemData>(LocalDataType::RuneSummon, 0);
    if (!row || index < 2) return;
    const BaseItem price(index == 2 ? row->ItemUnlockSet3 : index == 3 ? row->ItemUnlockSet4 : row->ItemUnlockSet5);
    PopUpUtils::ShowRequirePopupYesNo(
        LocalizeUtils::GetText("rune/require_unlock_set") + "\n" + LocalizeUtils::GetItemName(price, true),
        WhileAlive(this, [this, index, price](bool isYes) {
            if (!isYes || !Profile<Money>().Pay(price, "rune_unlock_set")) return;
            Runes().SetUnlockSet(index);
            ShowLocks();
        }));
}

void RuneScene::ChooseSet(int index) {
    if (index == Runes().SetsIndex()) return;
    if (!Runes().CheckUnlockRuneSet(index)) {
        sets->Choose(Runes().SetsIndex());
        if (index == Runes().GetSetIndexUnlockCurrent() + 1) return BuySet(index);
        return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("rune/set_locked"));
    }
    Runes().SetSetsIndex(index);
    HeroStrength::Update(-1);
    Show();
}

bool RuneScene::IsSecondTap(const void* what) {
    constexpr double kQuick = 0.5;
    const double now = World::Get().clock.realNow;
    const bool isSecond = m_tapped == what && now - m_tapTime < kQuick;
    m_tapped = isSecond ? nullptr : what, m_tapTime = now;
    return isSecond;
}

void RuneScene::TapBag(int place) {
    if (size_t(place) >= m_bag.size()) return;
    const auto rune = m_bag[size_t(place)];
    if (m_bench && m_bench->Choose(rune)) return;
    const bool isSecond = IsSecondTap(rune.get());
    // A place whose rune he has only looked at is not meant for this one.
    if (!IsInBag() && m_slot >= 0 && Runes().GetHeroRune(s_hero, m_slot) && FreeSlot() >= 0) m_slot = -1;
    m_rune = rune;
    if (m_bench) m_bench->Open(rune);
    else if (isSecond) return Wear();
    Show();
}

void RuneScene::TapSlot(int place) {
    const auto worn = Runes().GetHeroRune(s_hero, place);
    const bool isSecond = IsSecondTap(slots[size_t(place)].Get());
    if (isSecond && worn && m_rune == worn) return TakeOff();
    const bool isForExchange = IsInBag() && m_slot != place;
    m_slot = place;
    if (worn && !isForExchange) m_rune = worn;
    Show();
}

void RuneScene::AskForMore(int) {
    PopUpUtils::ShowRequirePopupYesNo(LocalizeUtils::GetText("rune/notify_more_rune"), [](bool isYes) {
        constexpr int kChests = 2;
        if (isYes) SSSceneManager::Instance().AddScreen("ShopScene", kChests);
    });
}

// The hero room sells him.
static void OfferHero(int hero) {
    BuyHeroPopupData data;
    data.unlockData = HeroShop::OfferOf(hero);
    data.message = LocalizeUtils::GetText("popup/unlock_hero_notice",
                                          {LocalizeUtils::GetText("hero/hero_name" + std::to_string(hero))});
    data.leftCallback = [hero] { SSSceneManager::Instance().AddScreen("HeroScene", hero); };
    SSSceneManager::Instance().PopUp("BuyHeroPopupScene", data);
}

void RuneScene::Wear() {
    if (!m_rune) return;
    if (!Profile<Info>().CheckUnlockHero(s_hero)) return OfferHero(s_hero);
    const int slot = m_slot < 0 ? FreeSlot() : m_slot;
    if (slot < 0) return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("rune/choose_slot"));
    const Data::Runes before = Runes().GetHeroRunes(s_hero);
    Runes().EquipRune(m_rune, s_hero, slot);
    Profile<Accessory>().AddStackSaveData();
    HeroStrength::Update(s_hero);
    RuneNews::Worn.RaiseGuarded(s_hero, slot, m_rune.get());
    m_slot = -1;
    Show();
    ShowChange(before);
}

void RuneScene::TakeOff() {
    if (!m_rune) return;
    if (Runes().CheckLimitNumber(1)) return RuneUtils::ExpandRuneBag({}, true);
    const auto kind = RuneWords::KindOf(*m_rune);
    const auto row = kind ? kind->GetRuneCompose(m_rune->Star) : nullptr;
    const BaseItem price(0, row ? std::abs(row->unequip.Quantity) : 0, row ? row->unequip.Type() : 0);
    if (price.Quantity > 0 && !Profile<Money>().Pay(price, "rune_equip")) return;
    const Data::Runes before = Runes().GetHeroRunes(s_hero);
    Runes().UnEquipRune(*m_rune, s_hero);
    Profile<Accessory>().AddStackSaveData();
    HeroStrength::Update(s_hero);
    m_slot = -1;
    Show();
    ShowChange(before);
}

void RuneScene::OpenBench(int bench) {
    if (!m_rune || size_t(bench) >= benches.size()) return;
    m_bench = benches[size_t(bench)];
    m_bench->GetNode().SetActive(true);
    m_bench->Open(m_rune);
    Show();
}

void RuneScene::CloseBench() {
    if (m_bench) m_bench->GetNode().SetActive(false);
    m_bench = nullptr;
    Show();
}

void RuneScene::Expand() {
    RuneUtils::ExpandRuneBag(WhileAlive(this, [this](bool) { Show(); }), false);
}

void RuneScene::Sort() {
    s_order = 1 - s_order;
    ShowBag();
}
