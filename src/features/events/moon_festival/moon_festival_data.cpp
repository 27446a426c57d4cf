#include "moon_festival_data.h"

#include "design/design_table.h"
#include "features/events/event_packs.h"
#include "features/quests/kept_gifts.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"

REGISTER_SECTION(MoonFestivalData, .cloud = "mf", .load = 262)

using Bundles = Rows<SaleBundleItemData>;
static const DesignTable<BaseItemData> lanternDeeds("EventDataLoader/autumn_festival_gift_quest");  // by Deed
static const DesignTable<SaleBundleItemData> lightings("EventDataLoader/autumn_festival_exchange_data");
static const DesignTable<SaleBundleItemData> lanternSteps("EventDataLoader/autumn_festival_bonus_data");
static const DesignTable<SaleBundleItemData> mooncakeShop("EventDataLoader/autumn_festival_shop_data");
static const DesignTable<SaleBundleItemData> rabbitPacks("EventDataLoader/autumn_festival_rabbit_bundle");
static const DesignTable<SaleBundleItemData> moonPacks("EventDataLoader/autumn_festival_moon_bundle");

void MoonFestivalData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", lanterns), saved("01", mooncakes), saved("05", m_steps), saved("06", packs);
    saved("08", m_foundToday), saved("010", m_lit);
}

void MoonFestivalData::InitData() {
    LiveEventData::InitData();
    lanterns = mooncakes = m_lit = m_foundToday = 0;
    m_steps.clear(), packs.InitData();
}

void MoonFestivalData::BeginDay() {
    m_foundToday = 0, packs.BeginDay();
    SaveSoon();
}

// ---- Lanterns

std::shared_ptr<BaseItem> MoonFestivalData::Give(Deed deed) {
    const bool isOfBattle = deed <= HERO_OF_THE_DAY;
    if (isOfBattle ? SecondsLeftForBattle() <= 0 : !IsOpen()) return nullptr;
    if (lanternDeeds.Size() <= MOST_A_DAY || m_foundToday >= lanternDeeds[MOST_A_DAY]->quantity) return nullptr;
    const BaseItem lantern(0, lanternDeeds[deed]->quantity, int(ItemType::AutumnFestivalLantern));
    m_foundToday += lantern.quantity;
    Rewards::AddData(lantern, true, "autumn_lantern_campaign", std::to_string(deed));
    return lantern.Clone();
}

std::shared_ptr<const SaleBundleItemData> MoonFestivalData::Lighting() { return lightings[0]; }
int MoonFestivalData::RowLength() { return std::max(int(Lighting()->timeResetNextBuy), 1); }
bool MoonFestivalData::CanLight() const { return IsOpen() && lanterns >= Lighting()->itemBuyQuantity; }

Gifts MoonFestivalData::LightOne() {
    Rewards::AddSpentData(Lighting()->GetSpentItem(), true, "mid_autumn_exchange");
    ++m_lit;
    SaveSoon();
    return m_lit % RowLength() ? Gifts() : Draw(Lighting()->GetGifts());
}

Gifts MoonFestivalData::Light() {
    if (!CanLight()) return {};
    const Gifts present = LightOne();
    Rewards::AddData(present, true, "mid_autumn_exchange");
    return present;
}

// Lanterns are good for one thing only, so all that he has found are lit.
void MoonFestivalData::End() {
    KeptGifts& kept = Profile<KeptGifts>();
    for (int left = lanterns / std::max(Lighting()->itemBuyQuantity, 1); left > 0; --left) kept.Keep(LightOne());
    for (const auto& row : lanternSteps) {
        if (m_lit < row->itemBuyQuantity || std::ranges::count(m_steps, row->id) > 0) continue;
        kept.Keep(row->GetGifts());
        m_steps.push_back(row->id);
    }
}

std::vector<LadderStep> MoonFestivalData::Steps() const {
    std::vector<LadderStep> steps;
    for (const auto& row : lanternSteps)
        steps.push_back({row->itemBuyQuantity, row->GetGifts(), std::ranges::find(m_steps, row->id) != m_steps.end()});
    return steps;
}
Gifts MoonFestivalData::GiftsOfStep(int place) { return lanternSteps[place]->GetGifts(); }
bool MoonFestivalData::TakeStep(int place) {
    const LadderStep step = Steps().at(size_t(place));
    if (!IsOpen() || step.isTaken || m_lit < step.target) return false;
    m_steps.push_back(lanternSteps[place]->id);
    return true;
}

// ---- Mooncakes and packs

Bundles MoonFestivalData::Packs() {
    Bundles packs = PacksOf(mooncakeShop, rabbitPacks, moonPacks);
    std::erase_if(packs, [](const auto& row) { return row->IsForCurrency(true); });
    return packs;
}

std::vector<ExchangeOffer> MoonFestivalData::Offers() {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : mooncakeShop)
        if (row->IsForCurrency(true)) offers.push_back({row->id, {row->GetSpentItem().Clone()}, row->GetGifts()});
    return offers;
}

int MoonFestivalData::CountGifts() const {
    const auto canTake = [this](const LadderStep& step) { return !step.isTaken && m_lit >= step.target; };
    return int(std::ranges::count_if(Steps(), canTake)) + CanLight();
}

int MoonFestivalData::CountFreePacks() const {
    return int(std::ranges::count_if(Packs(),
                                     [this](const auto& pack) { return pack->HasNoPrice() && packs.CanTake(*pack); }));
}
