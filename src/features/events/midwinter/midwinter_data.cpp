#include "midwinter_data.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "battle/conduct/spoils.h"
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "features/events/event_packs.h"
#include "features/quests/kept_gifts.h"
#include "features/quests/quest_kind.h"
#include "hud/reward_popup_scene.h"
#include "player/can_use.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/item_icon.h"

REGISTER_SECTION(MidwinterData, .cloud = "mw", .load = 261)

static MidwinterData& Midwinter() { return Profile<MidwinterData>(); }

void MidwinterData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("12", m_steps), saved("14", snowflakes), saved("15", m_swapped), saved("16", m_day), saved("18", m_snowToday);
    saved("19", packs);
}

void MidwinterData::InitData() {
    LiveEventData::InitData();
    m_day = {}, m_steps.clear(), snowflakes = 0, m_snowToday = 0, m_swapped.clear(), packs.InitData();
}

// ---- Quests

static const DesignTable<QuestItemData> midwinterQuests("EventDataLoader/christmasQuestData");
static const DesignTable<QuestItemData> midwinterSteps("EventDataLoader/countChristmasQuestData");

struct MidwinterQuests {
    static QuestItem& OfDay(int id) { return RecordOf(Midwinter().m_day.quests, id); }
    static QuestItem& Step(int id) { return RecordOf(Midwinter().m_steps, id); }
    static Section& Saved() { return Midwinter(); }
};
// Among the quests stands what a victory brings.
static bool IsVictory(const QuestItemData& row) { return row.Asks("PLAY_VICTORY"); }

static QuestSet quests({.rows =
                            [] {
                                auto rows = midwinterQuests.All();
                                std::erase_if(rows, [](const auto& row) { return IsVictory(*row); });
                                return rows;
                            },
                        .record = MidwinterQuests::OfDay,
                        .section = MidwinterQuests::Saved,
                        .isOpen = [] { return Midwinter().HasQuests(); }});
static QuestSet steps({.rows = [] { return midwinterSteps.All(); },
                       .record = MidwinterQuests::Step,
                       .section = MidwinterQuests::Saved,
                       .isOpen = [] { return Midwinter().IsOpen(); }});
static const QuestKind done("COUNT CHRISTMAS_COUNT_RECEIVE", {}, Quest::Received, [](Quest& step, Quest& received) {
    if (&received.Set() == &quests) step.Add(BuildSettings::Instance().numberIncreaseOne);
});

QuestSet& MidwinterData::Quests() { return quests; }
QuestSet& MidwinterData::Steps() { return steps; }
bool MidwinterData::HasQuests() const { return IsOpen() && SecondsLeft() > GameClock::DayLength(); }

void MidwinterData::Refresh() {
    Follow();
    if (IsOpen() && m_day.Renew(quests, GameClock::Instance().GetEndTimeOfDaySeconds())) m_snowToday = 0;
}

// ---- Snowflakes

static const DesignTable snowOfADay("EventDataLoader/christmasLimitCampaignBonusData", Each<BaseItemData>());
static const ItemIcon snowflake(ItemType::SnowFlakes, "Icons/items/snowflake");
static const GrantTable grant(ItemType::SnowFlakes, [](const Grant& grant) {
    Midwinter().snowflakes += grant.item.quantity;
    grant.Log(), grant.Save(Midwinter());
});
static const KeptGifts::OnlyWhile melts(ItemType::SnowFlakes, [] { return Midwinter().IsOpen(); });
[[maybe_unused]] static const bool balance = Money::RegisterBalance(
    ItemType::SnowFlakes, [] { return Midwinter().IsOpen() ? float(Midwinter().snowflakes) : 0.f; });

// The last fall of a day is whole, even if it is more than the day allows.
std::shared_ptr<BaseItem> MidwinterData::GiveSnow() {
    const bool isLastDay = SecondsLeftForBattle() <= GameClock::DayLength();
    if (isLastDay || m_snowToday >= snowOfADay[0]->quantity) return nullptr;
    BaseItem snow(0, 0, int(ItemType::SnowFlakes));
    for (const auto& row : midwinterQuests)
        if (IsVictory(*row)) snow.quantity += row->GetRawRewards().at(0).at(0)->quantity;
    m_snowToday += snow.quantity;
    Rewards::AddData(snow, true, "campaign");
    return snow.Clone();
}

static struct SnowWatch : Engine::Tracked {
    bool hasSnowed = false;  // after the last battle

    SnowWatch() {
        Spoils::Rewarding.Add<&SnowWatch::AfterBattle>(this);
        RewardPopupScene::VideoWatched.Add<&SnowWatch::AfterVideo>(this);
    }
    void AfterBattle(BattleResult& battle) {
        const auto snow = battle.isVictory ? Midwinter().GiveSnow() : nullptr;
        hasSnowed = snow != nullptr;
        if (snow) battle.found.push_back(snow);
    }
    void AfterVideo(Gifts& gifts) {
        if (!std::exchange(hasSnowed, false)) return;
        if (const auto snow = Midwinter().GiveSnow()) gifts.push_back(snow);
    }
} snowWatch;

static const DesignTable<SaleBundleItemData> winterPacks("EventDataLoader/christmasHohohoData");
static const DesignTable<SaleBundleItemData> winterClothes("EventDataLoader/christmasHeroSkinBundle");
const Rows<SaleBundleItemData>& MidwinterData::OtherPacks() { return winterPacks.All(); }
const Rows<SaleBundleItemData>& MidwinterData::Clothes() { return winterClothes.All(); }
Rows<SaleBundleItemData> MidwinterData::Packs() { return PacksOf(winterPacks, winterClothes); }

static const DesignTable<EventChristmasExchangeData> snowSwaps("EventDataLoader/exchangeGiftData");

std::vector<ExchangeOffer> MidwinterData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : snowSwaps) {
        if (!CanUseAll(row->GetGifts())) continue;  // clothes that he has
        const auto swapped = m_swapped.find(row->id);
        ExchangeOffer& offer = offers.emplace_back();
        offer.id = row->id;
        AddGift(offer.price, 0, row->price, ItemType::SnowFlakes);
        offer.goods = row->GetGifts();
        offer.used = swapped == m_swapped.end() ? 0 : swapped->second;
        offer.limit = row->limitExchange;
    }
    return offers;
}

void MidwinterData::CountSwap(int offer) {
    ++m_swapped[offer];
    SaveSoon();
}
