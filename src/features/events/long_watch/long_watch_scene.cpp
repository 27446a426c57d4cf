#include "long_watch_scene.h"

#include "base/game_clock.h"
#include "base/payment_service.h"
#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "features/events/event_badge.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/world_map_params.h"
#include "long_watch_pack_ui.h"
#include "long_watch_tables.h"
#include "player/grant_handler.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "screens/cells.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(LongWatchScene)

static LongWatchData& LongWatch() { return Profile<LongWatchData>(); }
static StarTrack starTracks[] = {StarTrack(StarType::NORMAL), StarTrack(StarType::HARD),
                                 StarTrack(StarType::CHALLENGE)};

static Rows<SaleBundleItemData> ReadPacks(const Table& table) {
    const auto packs = WithConditions()(table);
    for (const auto& pack : packs)
        if (!std::ranges::all_of(pack->conditions, &SaleBundleConditionData::CanBeShown))
            table.ThrowError(1, "pack " + std::to_string(pack->id) + " has a condition that its card cannot name");
    return packs;
}
static const TableReader<SaleBundleItemData> readPacks = ReadPacks;
static const DesignTable longWatchPacks("EventDataLoader/great_war_shop", readPacks);
static Rows<SaleBundleItemData> Packs() {
    auto rows = longWatchPacks.All();
    std::erase_if(rows, [](const auto& row) { return row->IsSoldForMoney() && !PaymentService::current; });
    return rows;
}
static bool HasFreePack() {
    return std::ranges::any_of(Packs(), [](const auto& row) { return row->IsFree() && LongWatch().CanBuy(*row); });
}
static bool IsPassNew() { return PaymentService::current && !LongWatch().HasSeenPass(); }

// ---- World map: the event opens when the player reaches the first gift

static bool IsOpen() { return starTracks[0].OwnedStars() >= starTracks[0].Goal(0); }
static const HubHooks::PeriodicRefresh migration(165, [] { LongWatch().MigrateMapQuests(); });
static const HubHooks::Button longWatchButton(90, HubHooks::LEFT, "WorldMap/Event_25", IsOpen);
static const EventBadge badge(EventType(25), [] {
    if (!IsOpen()) return 0;
    const auto hasGifts = [](const StarTrack& track) { return !track.UnclaimedSlots().empty(); };
    return int(std::ranges::count_if(starTracks, hasGifts)) + HasFreePack() + IsPassNew();
});
static const HubHooks::DailyPopup allStars(151, "GreatWarEventScene", [] {
    if (!GameClock::Instance().IsSynced() || std::ranges::none_of(starTracks, &StarTrack::CanTakeBonus)) return false;
    ScreenStack::Instance().AddScreen("GreatWarEventScene");
    return true;
});

// ---- Purchases

static const ItemIcon passIcon(ItemType::GREAT_WAR_BATTLE_PASS, "Icons/events/long_watch");
static const GrantHandler pass(ItemType::GREAT_WAR_BATTLE_PASS, [](const Grant& grant) {
    if (LongWatch().HasPass()) return;
    LongWatch().GrantPass();
    grant.Log();
    if (grant.isPurchase) return;  // a purchase already includes the VIP points
    if (const auto vipPoints = longWatchPasses[0]->GetVipPoint()) grant.GrantAll({vipPoints});
});
static const PurchaseHandler sale(ItemType::GREAT_WAR_BATTLE_PASS,
                                  {.source = "great_war_battle_pass",
                                   .gifts =  // one pass; the row's quantity is a percentage in its description
                                   [](const ShopItemData& row) {
                                       return Gifts{std::make_shared<BaseItem>(row.id, 1, int(row.ItemType()))};
                                   },
                                   .canBuy = [](const ShopItemData&) { return !LongWatch().HasPass(); }});
static const PurchaseHandler packsForSale(ItemType::GreatWarShopBundle,
                                          {.source = "great_war_shop",
                                           .canBuy =
                                               [](const ShopItemData& row) {
                                                   const auto* pack = dynamic_cast<const SaleBundleItemData*>(&row);
                                                   return pack && LongWatch().CanBuy(*pack);
                                               },
                                           .onBought = [](const ShopItemData& row) { LongWatch().AddBought(row); }});

// ---- The screen

void LongWatchScene::OnCreate() {
    for (const auto& track : tracks) {
        track->passRequested.Add<&LongWatchScene::OfferPass>(this);
        track->unreachedTapped.Add<&LongWatchScene::GoToBattle>(this);
    }
}

// Opens the first track with gifts to claim, else the last used tab.
void LongWatchScene::OnOpen() {
    Refresh();  // fills the tracks, which ShowTab scrolls
    const auto* track =
        std::ranges::find_if(starTracks, [](auto& candidate) { return !candidate.UnclaimedSlots().empty(); });
    if (track != std::end(starTracks)) s_tab = int(track - starTracks);
    tabs->Select(s_tab);
}

void LongWatchScene::Refresh() {
    for (StarTrack& track : starTracks) ShowTrack(track);
    badges[PASS]->SetActive(IsPassNew());
    badges[PACKS]->SetActive(HasFreePack());
    ShowPacks();
}

void LongWatchScene::ShowTrack(StarTrack& track) {
    const auto index = size_t(track.Stars());
    TrackUI& page = *tracks[index];
    page.Show(track);
    Node& tab = *GetNode().Find("Tab_" + std::to_string(index));
    tab.Find("Taken")->Get<Text>()->ShowKey("default/format_percent", {track.TakenPercent()});
    const int owned = track.OwnedStars(), all = track.Goal(track.StepCount() - 1);
    page.GetNode().Find("Points")->Get<Text>()->SetPlainText(std::to_string(owned) + "/" + std::to_string(all));
    page.GetNode().Find("LevelBar")->Get<ProgressBar>()->Set(all > 0 ? float(owned) / float(all) : 1, true);
    badges[index]->SetActive(!track.UnclaimedSlots().empty());
}

// Packs that the player can take come first, sold-out packs last. Among equals, free packs come first.
static auto Rank(const SaleBundleItemData& pack) {
    return std::tuple(LongWatch().CanBuy(pack), !LongWatch().IsSoldOut(pack), pack.IsFree());
}

void LongWatchScene::ShowPacks() {
    auto rows = Packs();
    std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return Rank(*row); });
    const auto cells = GetCells<LongWatchPackUI>(*packs, *packCell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const auto pick = [&](const auto& list) { return list.at(size_t(rows[i]->id) % list.size()); };
        cells[i]->ShowPack(rows[i], pick(titles), pick(pictures));
    }
}

void LongWatchScene::ShowTab(int tab) {
    s_tab = tab;
    if (size_t(tab) < tracks.size()) tracks[size_t(tab)]->ScrollToUnclaimed();
}

void LongWatchScene::GoToBattle() {
    WorldMapParams::BattleRequested.Raise(Profile<Progress>().NextMapToPlay(starTracks[s_tab].Stars()));
}

// ---- Help texts

static std::string RulesOfTrack(const StarTrack& track) {
    static constexpr const char* modes[] = {"map/map_mode_normal", "map/map_mode_hard", "map/map_mode_challenge"};
    const int stars = int(track.Stars()), last = track.StepCount() - 1;
    const std::string name = Phrases::GetText("reward/greatwar_star_" + std::to_string(stars));
    return Phrases::GetText("reward/greatwar_campaign_info", {Phrases::GetText(modes[stars]), name}) + "\n" +
           Phrases::GetText(
               "reward/greatwar_campaign_reward",
               {track.Goal(last), name, "\n" + Phrases::GetDescription(track.GiftsAt({GiftTrack::FREE, last}))});
}

static std::string RulesOfPacks() {
    std::string lines;
    for (const auto& pack : Packs()) {
        const std::string text = "popup/greatwar_shop_info_" + std::to_string(pack->id);
        if (!Ui::Get().texts.Has(text)) continue;
        const auto map = pack->FindCondition(SaleBundleConditionType::PassMap);
        std::vector<TextValue> values{pack->totalLimit};
        if (map) values.insert(values.end(), {map->conditionValue + 1, Phrases::GetText("map/map_mode_normal")});
        lines += Phrases::GetText(text, values) + "\n";
    }
    return lines;
}

static std::string RulesOfTab(int tab) {
    if (tab == LongWatchScene::PASS) return Phrases::GetText("reward/greatwar_battle_pass_info");
    return tab == LongWatchScene::PACKS ? RulesOfPacks() : RulesOfTrack(starTracks[tab]);
}

void LongWatchScene::Explain() { Popups::ShowMessage(RulesOfTab(s_tab)); }
