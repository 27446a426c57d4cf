#include "rune_scene.h"

#include "design/base_data.h"
#include "design/config_statics.h"
#include "design/localize_utils.h"
#include "design/rune_summon_data.h"
#include "features/heroes/hero_item_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/accessory.h"
#include "player/base_user.h"
#include "player/info.h"
#include "player/money.h"
#include "player/runes/rune_news.h"
#include "player/runes/rune_utils.h"
#include "rune_words.h"
#include "screens/cells.h"
#include "screens/path_utils.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(RuneScene)

static const HubHooks::Button button(15, HubHooks::ROOMS, "WorldMap/Runes");

static Data::RuneData& Runes() { return Profile<Accessory>().RuneData(); }

void RuneScene::OnSet(const std::any& data) {
    if (const int* hero = std::any_cast<int>(&data)) s_hero = *hero;
    if (!Profile<Info>().CheckUnlockHero(s_hero)) s_hero = 0;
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
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Show(Runes().GetHeroRune(s_hero, int(i)).get());
        slots[i]->chosen->SetActive(int(i) == m_slot);
    }
    ShowBag();
    ShowRune();
}

void RuneScene::ShowHeroes() {
    std::vector<HeroItem*> own = Profile<Info>().GetListSortedHero();
    std::erase_if(own, [](const HeroItem* hero) {
        return !hero->IsUnlock() || std::ranges::count(ConfigStatics::LIST_HERO_ID_SKIP, hero->Id) > 0;
    });
    const auto cells = Cells<HeroItemUI>(*heroes, *heroCell, own.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Hero_" + std::to_string(own[i]->Id);
        cells[i]->SetData(*own[i], own[i]->Id == s_hero);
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
    const auto cells = Cells<RuneCellUI>(*bag, *runeCell, m_bag.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Bag_" + std::to_string(i);
        cells[i]->place = int(i);
        cells[i]->Show(m_bag[i].get());
        cells[i]->chosen->SetActive(!m_bench && m_bag[i] == m_rune);
        cells[i]->forSale->SetActive(m_bench && m_bench->IsChosen(*m_bag[i]));
        cells[i]->Tapped.Set<&RuneScene::TapBag>(this);
    }
    room->WritePlain(std::to_string(m_bag.size()) + "/" + std::to_string(Runes().limitNumber));
    emptyBag->SetActive(m_bag.empty());
}

void RuneScene::ShowRune() {
    if (m_rune && !std::ranges::count(m_bag, m_rune) && !Runes().CheckExistsRuneEquip(s_hero, *m_rune))
        m_rune = nullptr;  // sold, merged, or on another hero
    info->SetActive(m_rune != nullptr);
    choose->SetActive(!m_rune);
    if (!m_rune) return;
    RuneCellUI::Draw(*stone, m_rune.get());
    name->Write(RuneWords::Name(*m_rune));
    stats->Write(RuneWords::Stats(*m_rune));
    set->Write(RuneWords::Set(*m_rune));
    const bool isWorn = Runes().CheckExistsRuneEquip(s_hero, *m_rune);
    wear->SetActive(!isWorn);
    takeOff->SetActive(isWorn);
}

// ---- What is tapped

void RuneScene::ChooseHero(int hero) {
    s_hero = hero, m_slot = -1;
    if (m_bench) CloseBench();
    Show();
}

// Two are free, the others are sold one after the other.
void RuneScene::BuySet(int index) {
    const auto row = BaseData::Instance().GetLocalData<RuneSummomItemData>(LocalDataType::RuneSummon, 0);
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
    BaseData::Instance().UpdateCacheHero(-1);
    Show();
}

void RuneScene::Look(const std::shared_ptr<Data::RuneItem>& rune) {
    m_rune = rune;
    if (rune && rune->IsShowNewRune()) rune->SetShowNewRune(false), Profile<Accessory>().AddStackSaveData();
}

void RuneScene::TapBag(int place) {
    if (size_t(place) >= m_bag.size()) return;
    const auto rune = m_bag[size_t(place)];
    if (m_bench && m_bench->Choose(rune)) return;
    Look(rune);
    if (m_bench) m_bench->Open(rune);
    Show();
}

void RuneScene::TapSlot(int place) {
    m_slot = place;
    if (const auto rune = Runes().GetHeroRune(s_hero, place)) Look(rune);
    Show();
}

void RuneScene::Wear() {
    if (!m_rune) return;
    int slot = m_slot;
    for (int i = 0; slot < 0 && i < Data::RuneData::kSlots; ++i)
        if (!Runes().GetHeroRune(s_hero, i)) slot = i;
    if (slot < 0) return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("rune/choose_slot"));
    Runes().EquipRune(m_rune, s_hero, slot);
    Profile<Accessory>().AddStackSaveData();
    BaseData::Instance().UpdateCacheHero(s_hero);
    RuneNews::Worn.RaiseGuarded(s_hero, slot, m_rune.get());
    m_slot = -1;
    Show();
}

void RuneScene::TakeOff() {
    if (!m_rune) return;
    const auto kind = RuneWords::KindOf(*m_rune);
    const auto row = kind ? kind->GetRuneCompose(m_rune->Star) : nullptr;
    const BaseItem price(0, row ? std::abs(row->unequip.Quantity) : 0, row ? row->unequip.Type() : 0);
    if (price.Quantity > 0 && !Profile<Money>().Pay(price, "rune_equip")) return;
    Runes().UnEquipRune(*m_rune, s_hero);
    Profile<Accessory>().AddStackSaveData();
    BaseData::Instance().UpdateCacheHero(s_hero);
    m_slot = -1;
    Show();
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
