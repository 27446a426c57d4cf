#include "moon_festival_data.h"

#include "base/content_check.h"
#include "design/design_table.h"
#include "features/events/event_packs.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"

REGISTER_SECTION(MoonFestivalData, .cloud = "mf", .load = 262)

using Bundles = Rows<SaleBundleItemData>;
static const DesignTable<BaseItemData> lanternSources(
    "EventDataLoader/autumn_festival_gift_quest");  // by LanternSource
static const DesignTable<SaleBundleItemData> lightings("EventDataLoader/autumn_festival_exchange_data");
// Without the length of a row, each lantern would bring its present.
static const ContentCheck rowLength("row of lanterns", [](ContentCheck::Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    for (const auto& row : lightings.RowsIn(tables))
        if (row->timeResetNextBuy < 1)
            faults.Add("content/tables/" + lightings.file + ".csv:2",
                       "time_reset_next_buy: expected the number of lanterns in a row");
});
static const DesignTable<SaleBundleItemData> lanternMilestones("EventDataLoader/autumn_festival_bonus_data");
static const DesignTable<SaleBundleItemData> mooncakeShop("EventDataLoader/autumn_festival_shop_data");
static const DesignTable<SaleBundleItemData> rabbitPacks("EventDataLoader/autumn_festival_rabbit_bundle");
static const DesignTable<SaleBundleItemData> moonPacks("EventDataLoader/autumn_festival_moon_bundle");

void MoonFestivalData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", lanterns), saved("01", mooncakes), saved("05", m_takenMilestones), saved("06", packs);
    saved("08", m_foundToday), saved("010", m_lit);
}

void MoonFestivalData::BeginDay() {
    m_foundToday = 0;
    packs.BeginDay();
    SaveSoon();
}

// ---- Lanterns

std::shared_ptr<BaseItem> MoonFestivalData::GiveLantern(LanternSource source) {
    const bool isFromBattle = source <= HERO_OF_THE_DAY;
    if (isFromBattle ? SecondsLeftForBattle() <= 0 : !IsRunning()) return nullptr;
    if (lanternSources.Size() <= DAILY_LIMIT || m_foundToday >= lanternSources[DAILY_LIMIT]->quantity) return nullptr;
    const BaseItem lantern(0, lanternSources[source]->quantity, int(ItemType::AutumnFestivalLantern));
    if (lantern.quantity < 1) return nullptr;
    m_foundToday += lantern.quantity;
    Rewards::Give(lantern, true, "autumn_lantern_campaign", std::to_string(source));
    return lantern.Clone();
}

std::shared_ptr<const SaleBundleItemData> MoonFestivalData::LightingOffer() { return lightings[0]; }
int MoonFestivalData::RowLength() { return std::max(int(LightingOffer()->timeResetNextBuy), 1); }
bool MoonFestivalData::CanLight() const { return IsOpen() && lanterns >= LightingOffer()->currencyPrice; }

Gifts MoonFestivalData::LightOne() {
    Rewards::Deduct(LightingOffer()->GetCurrencyPrice(), true, "mid_autumn_exchange");
    ++m_lit;
    SaveSoon();
    return m_lit % RowLength() ? Gifts() : Draw(LightingOffer()->GetGifts());
}

Gifts MoonFestivalData::Light() {
    if (!CanLight()) return {};
    const Gifts gifts = LightOne();
    Rewards::Give(gifts, true, "mid_autumn_exchange");
    return gifts;
}

// Lanterns have no other use, so the remaining ones are lit for the player.
void MoonFestivalData::SettleRun() {
    UnclaimedGifts& kept = Profile<UnclaimedGifts>();
    for (int left = lanterns / std::max(LightingOffer()->currencyPrice, 1); left > 0; --left) kept.Add(LightOne());
    for (const auto& row : lanternMilestones) {
        if (m_lit < row->currencyPrice || std::ranges::count(m_takenMilestones, row->id) > 0) continue;
        kept.Add(row->GetGifts());
        m_takenMilestones.push_back(row->id);
    }
}

std::vector<Milestone> MoonFestivalData::GetMilestones() const {
    std::vector<Milestone> steps;
    for (const auto& row : lanternMilestones)
        steps.push_back({row->currencyPrice, row->GetGifts(),
                         std::ranges::find(m_takenMilestones, row->id) != m_takenMilestones.end()});
    return steps;
}
Gifts MoonFestivalData::MilestoneGifts(int index) { return lanternMilestones[index]->GetGifts(); }
bool MoonFestivalData::TakeMilestone(int index) {
    const Milestone step = GetMilestones().at(size_t(index));
    if (!IsOpen() || step.isTaken || m_lit < step.target) return false;
    m_takenMilestones.push_back(lanternMilestones[index]->id);
    return true;
}

// ---- Mooncakes and packs

Bundles MoonFestivalData::Packs() {
    Bundles packs = JoinPacks(mooncakeShop, rabbitPacks, moonPacks);
    std::erase_if(packs, [](const auto& row) { return row->IsForCurrency(true); });
    return packs;
}

std::vector<ExchangeOffer> MoonFestivalData::Offers() {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : mooncakeShop)
        if (row->IsForCurrency(true)) offers.push_back({row->id, {row->GetCurrencyPrice().Clone()}, row->GetGifts()});
    return offers;
}

int MoonFestivalData::CountUnclaimed() const {
    const auto canTake = [this](const Milestone& step) { return !step.isTaken && m_lit >= step.target; };
    return int(std::ranges::count_if(GetMilestones(), canTake)) + CanLight();
}

int MoonFestivalData::CountFreePacks() const {
    return int(
        std::ranges::count_if(Packs(), [this](const auto& pack) { return pack->IsFree() && packs.CanTake(*pack); }));
}
