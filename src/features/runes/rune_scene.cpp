#include "rune_scene.h"

#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/types/names.h"
#include "design/goods/rune_summon_data.h"
#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/heroes/hero_item_ui.h"
#include "features/heroes/hero_shop.h"
#include "features/shop/shop_tabs.h"
#include "features/worldmap/hub_hooks.h"
#include "larger_bag.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/runes/rune_events.h"
#include "player/shop/purchases.h"
#include "rune_change.h"
#include "rune_formatter.h"
#include "screens/cells.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"
#include "ui/scroll_view.h"

REGISTER_COMPONENT(RuneScene)

static const HubHooks::Button runesButton(15, HubHooks::BOTTOM, "WorldMap/Runes");

static RuneBag& Bag() { return Profile<HeroEquipment>().Runes(); }

bool RuneScene::IsEquipped(const RuneItem& rune) { return Bag().HasEquippedRune(s_hero, rune); }
int RuneScene::FreeSlot() {
    for (int slot = 0; slot < RuneBag::kSlots; ++slot)
        if (!Bag().GetHeroRune(s_hero, slot)) return slot;
    return -1;
}

void RuneScene::OnOpenWith(const RuneSceneParams& params) {
    canProcessBackKey = true;
    s_hero = params.hero;
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->index = int(i);
        slots[i]->tapped.Set<&RuneScene::TapSlot>(this);
    }
    for (RuneActionPanel* panel : panels) {
        panel->changed.Set<&RuneScene::Refresh>(this);
        panel->closed.Set<&RuneScene::ClosePanel>(this);
    }
    loadouts->Select(Bag().ActiveLoadout());
}

// Scrolls the list to the selected hero, and leaves the five heroes above it visible.
void RuneScene::OnShow() {
    const auto& cells = heroes->Children();
    const auto isSelected = [](const Node* cell) { return cell->Get<HeroItemUI>()->id == s_hero; };
    heroes->GetInParents<ScrollView>()->ScrollToChild(int(std::ranges::find_if(cells, isSelected) - cells.begin()) - 5,
                                                      0);
}

// Activates the last loadout that contained runes. Otherwise heroes would go into battle without runes after the player
// has only looked at an empty loadout.
void RuneScene::OnHide() {
    Bag().ActivateLoadout(Bag().LastFilledLoadout());
    if (!Profile<Progress>().IsHeroUnlocked(s_hero)) s_hero = 0;  // a locked hero cannot equip runes
    for (const auto& rune : Bag().FreeRunes()) rune->SetNew(false);
    Profile<HeroEquipment>().SaveSoon();
}

void RuneScene::OnBackKeyPressed() {
    if (m_panel) ClosePanel();
    else Close();
}

// ---- Display

void RuneScene::Refresh() {
    ShowHeroes();
    for (int loadout = 0; loadout < RuneBag::kLoadouts; ++loadout)
        loadouts->GetNode().Children()[size_t(loadout)]->Find("Lock")->SetActive(!Bag().IsLoadoutUnlocked(loadout));
    const bool isLocked = !Profile<Progress>().IsHeroUnlocked(s_hero);
    for (size_t i = 0; i < slots.size(); ++i) {
        const auto equipped = Bag().GetHeroRune(s_hero, int(i));
        slots[i]->Show(equipped.get());
        slots[i]->GetNode().Find("Lock")->SetActive(isLocked);
        slots[i]->chosen->SetActive(m_slot < 0 ? equipped && equipped == m_rune : int(i) == m_slot);
    }
    ShowBag();
    ShowRune();
}

void RuneScene::ShowHeroes() {
    std::vector<HeroItem*> all = Profile<Progress>().GetSortedHeroes();
    std::ranges::stable_partition(all, &HeroItem::IsUnlocked);
    const auto cells = GetCells<HeroItemUI>(*heroes, *heroCell, all.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Hero_" + std::to_string(all[i]->id);
        // The badge would count skill points and skins, which this screen does not show.
        cells[i]->SetDataWithoutBadge(all[i], all[i]->id == s_hero, !all[i]->IsUnlocked());
        cells[i]->onSelect.Set<&RuneScene::ChooseHero>(this);
    }
    const HeroItem* hero = Profile<Progress>().GetHeroItem(s_hero);
    portrait->sprite = PictureNames::HeroLargeIcon(s_hero, hero ? hero->SelectedSkin() : 0);
}

void RuneScene::ShowBag() {
    m_bag = Bag().FreeRunes();
    // By descending stars, by kind, or by ascending stars. Runes that can be merged end up side by side.
    std::ranges::stable_sort(m_bag, {}, [](const auto& rune) {
        return s_order == BY_KIND ? std::tuple(rune->id, -rune->star, -rune->level)
                                  : std::tuple(-rune->star, -rune->id, -rune->level);
    });
    if (s_order == WEAKEST) std::ranges::reverse(m_bag);
    sortButton->Find("Icon")->SetLocalAngle(s_order == WEAKEST ? 180 : 0);
    const bool hasRoom = !m_bag.empty() && !Bag().LacksRoomFor(1);
    const auto cells = GetCells<RuneCellUI>(*bag, *runeCell, m_bag.size() + hasRoom);
    if (hasRoom) {
        cells.back()->GetNode().name = "More";
        cells.back()->Show(nullptr);
        cells.back()->tapped.Set<&RuneScene::OfferChests>(this);
    }
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->GetNode().Find("More")->SetActive(i == m_bag.size());
    const bool isSale = m_panel && m_panel == panels.back();  // it marks its own runes
    for (size_t i = 0; i < m_bag.size(); ++i) {
        cells[i]->GetNode().name = "Bag_" + std::to_string(i);
        cells[i]->index = int(i);
        cells[i]->Show(m_bag[i].get());
        cells[i]->chosen->SetActive(!isSale && m_bag[i] == m_rune);
        cells[i]->forSale->SetActive(m_panel && m_panel->IsChosen(*m_bag[i]));
        cells[i]->tapped.Set<&RuneScene::TapBag>(this);
    }
    capacity->SetPlainText(std::to_string(m_bag.size()) + "/" + std::to_string(Bag().capacity));
    emptyBag->SetActive(m_bag.empty());
}

void RuneScene::ShowRune() {
    if (m_rune && !std::ranges::count(m_bag, m_rune) && !IsEquipped(*m_rune))
        m_rune = nullptr;  // the rune was sold, merged, or given to another hero
    runeDetails->SetActive(m_rune != nullptr);
    chooseHint->SetActive(!m_rune);
    chooseHint->Parent()->SetActive(Bag().CountRunes() > 0);  // players without runes only see the bag
    if (!m_rune) return;
    RuneCellUI::ShowRune(*runeIcon, m_rune.get());
    name->SetText(RuneFormatter::Name(*m_rune));
    stats->SetText(RuneFormatter::Stats(*m_rune));
    setText->SetText(EffectText());
    const BuildSettings& limits = BuildSettings::Instance();
    merge->interactable = m_rune->star < limits.limitMaxStarRune;
    enhance->interactable = m_rune->level < limits.limitMaxEnhanceRune;
    equip->SetActive(IsInBag());
    unequip->SetActive(!IsInBag());
    const bool isEquippedElsewhere = IsInBag() && m_rune->isEquipped;
    unequipElsewhere->SetActive(isEquippedElsewhere);
    sell->SetActive(!isEquippedElsewhere);
}

// Returns what changes if the selected bag rune replaces the rune in the selected slot. If there is nothing to replace,
// returns the set bonus of the selected rune.
std::string RuneScene::EffectText() const {
    const auto replaced = m_slot < 0 ? nullptr : Bag().GetHeroRune(s_hero, m_slot);
    if (IsInBag() && replaced) {
        const Runes before = Bag().GetHeroRunes(s_hero);
        Runes after = before;
        std::ranges::replace(after, replaced, m_rune);
        const std::string text = DescribeRuneChange(before, after, gainColour, lossColour);
        if (!text.empty()) return Phrases::GetText("rune/instead_of", {RuneFormatter::Name(*replaced)}) + "\n" + text;
    }
    std::string loadoutNumbers;
    for (const int loadout : Bag().LoadoutsWith(*m_rune))
        loadoutNumbers += (loadoutNumbers.empty() ? "" : ".") + std::to_string(loadout + 1);
    if (!loadoutNumbers.empty()) loadoutNumbers = "\n" + Phrases::GetText("rune/equip_in_set", {loadoutNumbers});
    const auto kind = RuneFormatter::KindOf(*m_rune);
    const bool isSetActive = kind && Bag().IsInSetBonus(s_hero, *m_rune, kind->setSize);
    return RuneFormatter::SetBonus(*m_rune) + "<color=" + (isSetActive ? gainColour : lossColour) + ">" +
           Phrases::GetText(isSetActive ? "gameplay/active" : "gameplay/inactive") + "</color>" + loadoutNumbers;
}

void RuneScene::ShowChange(const Runes& before) {
    ShowMessage(DescribeRuneChange(before, Bag().GetHeroRunes(s_hero), gainColour, lossColour));
}

void RuneScene::ShowMessage(const std::string& text) {
    if (text.empty()) return;
    changeText->SetText(text);
    changeAnimation->Play("show");
}

// ---- Input

void RuneScene::ChooseHero(int hero) {
    s_hero = hero;
    m_slot = -1;
    changeAnimation->Play("gone");
    ClosePanel();
}

// The first two loadouts are free. The others are sold in order.
void RuneScene::BuyLoadout(int index) {
    constexpr int kFreeLoadouts = 2;
    const auto row = Tables::runeChests[0];
    if (!row || index < kFreeLoadouts) return;
    const RewardItemData* const prices[] = {&row->itemUnlockSet3, &row->itemUnlockSet4, &row->itemUnlockSet5};
    const BaseItem price(*prices[index - kFreeLoadouts]);
    if (!Profile<Money>().RequireBalance(price, true, {}, "rune_unlock_set")) return;
    ScreenStack::Instance().PopUp(
        PurchaseQuestion{Phrases::GetText("rune/require_unlock_set"), {price.Clone()}, [index, price](bool isYes) {
                             if (isYes && Profile<Money>().Pay(price, "rune_unlock_set")) Bag().UnlockLoadout(index);
                         }});
}

void RuneScene::ChooseLoadout(int index) {
    if (index == Bag().ActiveLoadout()) return;
    if (!Bag().IsLoadoutUnlocked(index)) {
        loadouts->Select(Bag().ActiveLoadout());
        if (index == Bag().LastUnlockedLoadout() + 1) return BuyLoadout(index);
        return Popups::Notify(Phrases::GetText("rune/set_locked"));
    }
    Bag().ActivateLoadout(index);
    ChooseHero(s_hero);  // shows the runes of the new loadout
}

// Whether this tap completes a double tap. Further quick taps do nothing: the cell may hold another rune by then.
// `cell` is an index in the bag, or -1 - index for a slot.
bool RuneScene::IsSecondTap(int cell) {
    const double now = World::Get().clock.realNow, maxPause = m_tapCount < 2 ? 0.5 : 0.3;
    m_tapCount = m_tappedCell == cell && now - m_tapTime < maxPause ? m_tapCount + 1 : 1;
    m_tappedCell = cell;
    m_tapTime = now;
    return m_tapCount == 2;
}

void RuneScene::TapBag(int index) {
    if (size_t(index) >= m_bag.size()) return;
    const auto rune = m_bag[size_t(index)];
    if (m_panel && m_panel->ToggleRune(rune)) return;
    const bool isSecond = IsSecondTap(index) && m_rune == rune;
    // The slot was selected only to look at its rune, so the new rune gets a free slot.
    if (!IsInBag() && m_slot >= 0 && Bag().GetHeroRune(s_hero, m_slot) && FreeSlot() >= 0) m_slot = -1;
    m_rune = rune;
    m_isForNextSlot = true;
    rune->SetNew(false);
    if (m_panel) m_panel->Open(rune);
    else if (isSecond) return Equip();
    Refresh();
}

void RuneScene::TapSlot(int index) {
    const auto equipped = Bag().GetHeroRune(s_hero, index);
    const bool isSecond = IsSecondTap(-1 - index);
    if (isSecond && equipped && m_rune == equipped) return Unequip();
    const bool isForExchange = m_isForNextSlot && IsInBag() && m_slot != index;
    m_slot = index;
    if (!isForExchange && (equipped || !IsInBag())) {  // an empty slot waits for a rune from the bag
        m_rune = equipped;
        m_isForNextSlot = false;
    }
    Refresh();
}

void RuneScene::OfferChests(int) {
    Popups::Ask(Phrases::GetText("rune/notify_more_rune"), WhileAlive(this, [this](bool isYes) {
                    if (isYes) GoToChests();
                }));
}

void RuneScene::GoToChests() { ScreenStack::Instance().AddScreen(ShopSceneParams{int(ShopTab::RUNES)}); }

// Sells the hero here, so that the player can go on with the selected rune.
void RuneScene::OfferHero() {
    const auto offer = HeroShop::OfferOf(s_hero);
    if (!HeroShop::IsAvailable(*offer))
        return Popups::Notify(Phrases::GetText("map/beat_map_to_unlock", {offer->mapUnlockId + 1}));
    const auto payCurrency = [offer, id = int(s_hero)] {
        HeroItem* hero = Profile<Progress>().GetHeroItem(id);
        if (hero && HeroShop::UnlockHero(*hero)) Popups::ShowGifts(offer->GetGiftItem());
    };
    const auto payMoney = WhileAlive(this, [this, offer] {
        Purchases::Buy(offer, Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
    });
    ScreenStack::Instance().PopUp(
        BuyHeroPopupParams{offer, Phrases::GetText("popup/require_unlock_hero"), payCurrency, payMoney});
}

// The statistics have always spelt one kind like this, and those who evaluate them search for that name.
static std::string ReportedName(RuneType kind) {
    return kind == RuneType::Agony ? "Argony" : NameInRange<RuneType, int(RuneType::None)>(kind);
}

void RuneScene::Equip() {
    if (!m_rune) return;
    if (!Profile<Progress>().IsHeroUnlocked(s_hero)) return OfferHero();
    const int slot = m_slot < 0 ? FreeSlot() : m_slot;
    if (slot < 0) return ShowMessage(Phrases::GetText("rune/choose_slot"));
    const Runes before = Bag().GetHeroRunes(s_hero);
    Bag().EquipRune(m_rune, s_hero, slot);
    Profile<HeroEquipment>().SaveSoon();
    RuneEvents::Equipped.RaiseGuarded(s_hero, slot, m_rune.get());
    KestAnalytics::LogEvent("equip_rune_" + ReportedName(m_rune->RuneType()));
    m_slot = -1;
    m_isForNextSlot = false;
    ShowChange(before);
}

void RuneScene::Unequip() {
    if (Bag().LacksRoomFor(1)) return OfferLargerBag(true);
    const auto kind = RuneFormatter::KindOf(*m_rune);
    const auto row = kind ? kind->FindPrices(m_rune->star) : nullptr;
    const BaseItem price(0, row ? std::abs(row->unequip.quantity) : 0, row ? row->unequip.Type() : 0);
    if (price.quantity > 0 && !Profile<Money>().Pay(price, "rune_equip")) return;
    const Runes before = Bag().GetHeroRunes(s_hero);
    Bag().UnequipRune(s_hero, *m_rune);
    Profile<HeroEquipment>().SaveSoon();
    m_slot = -1;
    ShowChange(before);
}

// Makes the rune available for sale, and for merges with other runes.
void RuneScene::UnequipElsewhere() {
    Bag().UnequipInAllLoadouts(*m_rune);
    Profile<HeroEquipment>().SaveSoon();
}

void RuneScene::OpenPanel(int panel) {
    if (!m_rune || size_t(panel) >= panels.size()) return;
    m_panel = panels[size_t(panel)];
    m_panel->GetNode().SetActive(true);
    m_panel->Open(m_rune);
    Refresh();
}

void RuneScene::ClosePanel() {
    if (m_panel) m_panel->GetNode().SetActive(false);
    m_panel = nullptr;
    Refresh();
}

void RuneScene::ExpandBag() { OfferLargerBag(false); }

void RuneScene::Sort() {
    s_order = (s_order + 1) % ORDERS;
    ShowBag();
    bag->GetInParents<ScrollView>()->SetOffset({});  // to the start of the new order
}
