#include "midwinter_data.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "battle/rules/battle_rewards.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "features/events/event_packs.h"
#include "features/quests/quest_kind.h"
#include "features/quests/unclaimed_gifts.h"
#include "hud/reward_popup_scene.h"
#include "player/can_acquire.h"
#include "player/days/day_rollover.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/item_icon.h"

REGISTER_SECTION(MidwinterData, .cloud = "mw", .load = 261)

static MidwinterData& Midwinter() { return Profile<MidwinterData>(); }

void MidwinterData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("12", m_milestones), saved("14", snowflakes), saved("15", m_exchanged), saved("16", m_dailyQuests),
        saved("18", m_snowflakesToday);
    saved("19", packs);
}

// ---- Quests

static const DesignTable<QuestItemData> midwinterQuests("EventDataLoader/christmasQuestData");
static const DesignTable<QuestItemData> midwinterMilestones("EventDataLoader/countChristmasQuestData");

struct MidwinterQuests {
    static QuestProgress& DailyProgress(int id) { return GetOrAddProgress(Midwinter().m_dailyQuests.quests, id); }
    static QuestProgress& MilestoneProgress(int id) { return GetOrAddProgress(Midwinter().m_milestones, id); }
    static Section& GetSection() { return Midwinter(); }
};
// The quest table also contains the snowflakes for a victory on any map.
static bool IsVictory(const QuestItemData& row) { return row.HasGoal("PLAY_VICTORY"); }

static QuestSet quests({.rows =
                            [] {
                                auto rows = midwinterQuests.All();
                                std::erase_if(rows, [](const auto& row) { return IsVictory(*row); });
                                return rows;
                            },
                        .progress = MidwinterQuests::DailyProgress,
                        .section = MidwinterQuests::GetSection,
                        .isOpen = [] { return Midwinter().HasQuests(); }});
static QuestSet milestoneQuests({.rows = [] { return midwinterMilestones.All(); },
                                 .progress = MidwinterQuests::MilestoneProgress,
                                 .section = MidwinterQuests::GetSection,
                                 .isOpen = [] { return Midwinter().IsRunning(); }});
static const QuestKind done("COUNT CHRISTMAS_COUNT_RECEIVE", {}, Quest::Claimed, [](Quest& step, Quest& received) {
    if (&received.GetSet() == &quests) step.Add(BuildSettings::Instance().numberIncreaseOne);
});

QuestSet& MidwinterData::Quests() { return quests; }
QuestSet& MidwinterData::MilestoneQuests() { return milestoneQuests; }
bool MidwinterData::HasQuests() const { return SecondsLeft() > GameClock::GameDaySeconds(); }

void MidwinterData::Refresh() {
    UpdateRun();
    if (IsOpen() && m_dailyQuests.Renew(quests, GameClock::Instance().EndOfGameDay())) m_snowflakesToday = 0;
}

// ---- Snowflakes

static const DesignTable dailySnowflakeLimit("EventDataLoader/christmasLimitCampaignBonusData",
                                             EachLine<BaseItemData>());
static const ItemIcon snowflake(ItemType::SnowFlakes, "Icons/items/snowflake");
static const GrantHandler grant(ItemType::SnowFlakes, [](const Grant& grant) {
    Midwinter().snowflakes += grant.item.quantity;
    grant.LogAndSave(Midwinter());
});
static const UnclaimedGifts::ExpiringItem expiry(ItemType::SnowFlakes, [] { return Midwinter().IsRunning(); });
[[maybe_unused]] static const bool balance = Money::RegisterBalance(
    ItemType::SnowFlakes, [] { return Midwinter().IsOpen() ? float(Midwinter().snowflakes) : 0.f; });

// The last drop of a day is given in full, even if it exceeds the daily limit.
std::shared_ptr<BaseItem> MidwinterData::GiveSnowflakes() {
    const bool isLastDay = SecondsLeftForBattle() <= GameClock::GameDaySeconds();
    if (isLastDay || m_snowflakesToday >= dailySnowflakeLimit[0]->quantity) return nullptr;
    BaseItem snow(0, 0, int(ItemType::SnowFlakes));
    for (const auto& row : midwinterQuests)
        if (IsVictory(*row)) snow.quantity += row->stepRewards.at(0).at(0)->quantity;
    if (snow.quantity < 1) return nullptr;
    m_snowflakesToday += snow.quantity;
    Rewards::Give(snow, true, "campaign");
    return snow.Clone();
}

static struct SnowflakeDrops : Engine::Tracked {
    bool hasDropped = false;  // whether the last battle brought snowflakes; its reward video then brings more

    SnowflakeDrops() {
        BattleRewards::BeforeGrant.Add<&SnowflakeDrops::AfterBattle>(this);
        RewardPopupScene::VideoWatched.Add<&SnowflakeDrops::AfterVideo>(this);
    }
    void AfterBattle(BattleResult& battle) {
        const auto snow = battle.isVictory ? Midwinter().GiveSnowflakes() : nullptr;
        hasDropped = snow != nullptr;
        if (snow) battle.eventItems.push_back(snow);
    }
    void AfterVideo(Gifts& gifts) {
        if (!std::exchange(hasDropped, false)) return;
        if (const auto snow = Midwinter().GiveSnowflakes()) gifts.push_back(snow);
    }
} snowflakeDrops;

static const DesignTable<SaleBundleItemData> winterPacks("EventDataLoader/christmasHohohoData");
static const DesignTable<SaleBundleItemData> winterSkinPacks("EventDataLoader/christmasHeroSkinBundle");
static const DayRollover newDay(10, BeginPackDay<MidwinterData>);
const Rows<SaleBundleItemData>& MidwinterData::ItemPacks() { return winterPacks.All(); }
const Rows<SaleBundleItemData>& MidwinterData::SkinPacks() { return winterSkinPacks.All(); }
Rows<SaleBundleItemData> MidwinterData::Packs() { return JoinPacks(winterPacks, winterSkinPacks); }

static const DesignTable<EventChristmasExchangeData> snowflakeOffers("EventDataLoader/exchangeGiftData");

std::vector<ExchangeOffer> MidwinterData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : snowflakeOffers) {
        if (!CanAcquireAll(row->GetGifts())) continue;  // a hero skin that the player owns
        const auto count = m_exchanged.find(row->id);
        ExchangeOffer& offer = offers.emplace_back();
        offer.id = row->id;
        AddGift(offer.price, 0, row->price, ItemType::SnowFlakes);
        offer.goods = row->GetGifts();
        offer.timesUsed = count == m_exchanged.end() ? 0 : count->second;
        offer.limit = row->limitExchange;
    }
    return offers;
}

void MidwinterData::AddExchange(int offer) {
    ++m_exchanged[offer];
    SaveSoon();
}
