#include "star_guardians_data.h"

#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/days/day_rollover.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/item_icon.h"

REGISTER_SECTION(StarGuardiansData, .cloud = "sg", .load = 263)

static StarGuardiansData& Guardians() { return Profile<StarGuardiansData>(); }

static const ItemIcon token(ItemType::VoveRozoraze, "Icons/items/guardian_token");
static const GrantHandler grant(ItemType::VoveRozoraze, [](const Grant& grant) {
    Guardians().stars += grant.item.quantity;
    grant.LogAndSave(Guardians());
});
static const UnclaimedGifts::ExpiringItem expiry(ItemType::VoveRozoraze, [] { return Guardians().IsRunning(); });
[[maybe_unused]] static const bool balance =
    Money::RegisterBalance(ItemType::VoveRozoraze, [] { return float(Guardians().stars); });
static const DayRollover newDay(10, BeginPackDay<StarGuardiansData>);

void StarGuardiansData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", m_taken), saved("01", packs), saved("02", stars), saved("3", m_quests);
    saved("04", m_readyDay);
}

// Keeps the counts of sold packs, since some packs are sold only once, not once in each run.
void StarGuardiansData::ResetRun() {
    const LimitedPurchases kept = packs;
    InitData();
    packs = kept;
}

void StarGuardiansData::Resume(const std::string& record) {
    const LimitedPurchases kept = packs;
    LiveEventData::Resume(record);
    packs.MergeHigherCounts(kept);
}

// ---- Days

static const DesignTable<GiftListData> guardianGifts("EventDataLoader/_voveRozorazeDailyCheckIn");
Rows<GiftListData> StarGuardiansData::Gifts() { return guardianGifts.All(); }
static const DesignTable<SaleBundleItemData> guardianPacks("EventDataLoader/_voveRozorazeBundle");
Rows<SaleBundleItemData> StarGuardiansData::Packs() { return guardianPacks.All(); }

int StarGuardiansData::Today() const {
    const int64_t now = GameClock::Instance().NowInSeconds();
    return IsOpen() ? int((now - FindCurrentRun()->start) / GameClock::DAY_SECONDS) : -1;
}

bool StarGuardiansData::Take(int day) {
    if (IsTaken(day)) return false;
    m_taken.push_back(day);
    SaveSoon();
    return true;
}

// ---- Quests

static const DesignTable<QuestItemData> guardianQuests("EventDataLoader/_voveRozorazeQuest");

struct GuardianQuests {
    static QuestProgress& ProgressOf(int id) { return GetOrAddProgress(Guardians().m_quests.quests, id); }
    static Section& GetSection() { return Guardians(); }
};
static QuestSet quests({.rows = [] { return guardianQuests.All(); },
                        .progress = GuardianQuests::ProgressOf,
                        .section = GuardianQuests::GetSection,
                        .isOpen = [] { return Guardians().IsRunning(); }});

QuestSet& StarGuardiansData::Quests() { return quests; }

void StarGuardiansData::Refresh() {
    UpdateRun();
    if (!IsOpen()) return;
    m_quests.Renew(quests, GameClock::Instance().EndOfGameDay());
    if (m_readyDay == Today()) return;
    m_readyDay = Today();
    SaveSoon();
}

void StarGuardiansData::SettleRun() {
    LiveEventData::SettleRun();
    if (m_readyDay >= 0 && m_readyDay < int(Gifts().size()) && Take(m_readyDay))
        Profile<UnclaimedGifts>().Add(Gifts()[size_t(m_readyDay)]->GetGifts());
}
