#include "star_guardians_data.h"

#include "base/game_clock.h"
#include "base/online/event_list.h"
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "features/quests/kept_gifts.h"
#include "player/days/day_rollover.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/item_icon.h"

REGISTER_SECTION(StarGuardiansData, .cloud = "sg", .load = 263)

static StarGuardiansData& Guardians() { return Profile<StarGuardiansData>(); }

static const ItemIcon token(ItemType::VoveRozoraze, "Icons/items/guardian_token");
static const GrantTable grant(ItemType::VoveRozoraze, [](const Grant& grant) {
    Guardians().stars += grant.item.quantity;
    grant.Log(), grant.Save(Guardians());
});
static const KeptGifts::OnlyWhile fades(ItemType::VoveRozoraze, [] { return Guardians().IsOpen(); });
[[maybe_unused]] static const bool balance =
    Money::RegisterBalance(ItemType::VoveRozoraze, [] { return float(Guardians().stars); });
static const DayRollover newDay(10, [] {
    Guardians().packs.BeginDay();
    Guardians().SaveSoon();
});

void StarGuardiansData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", m_taken), saved("01", packs), saved("02", stars), saved("3", m_quests);
    saved("04", m_ready);
}

void StarGuardiansData::InitData() {
    LiveEventData::InitData();
    m_taken.clear(), packs.InitData(), stars = 0, m_quests = {}, m_ready = -1;
}

// Some packs are sold once for ever.
void StarGuardiansData::BeginRun() {
    const LimitedPurchases kept = packs;
    InitData();
    packs = kept;
}

void StarGuardiansData::Resume(const std::string& record) {
    const LimitedPurchases kept = packs;
    LiveEventData::Resume(record);
    packs.KeepHigher(kept);
}

// ---- Days

static const DesignTable<GiftItemLocalData> guardianGifts("EventDataLoader/_voveRozorazeDailyCheckIn");
Rows<GiftItemLocalData> StarGuardiansData::Days() { return guardianGifts.All(); }
static const DesignTable<SaleBundleItemData> guardianPacks("EventDataLoader/_voveRozorazeBundle");
Rows<SaleBundleItemData> StarGuardiansData::Packs() { return guardianPacks.All(); }

int StarGuardiansData::Today() const {
    const int64_t now = GameClock::Instance().NowInSeconds();
    return IsOpen() ? int((now - Running()->start) / GameClock::DAY_SECONDS) : -1;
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
    static QuestItem& Record(int id) { return RecordOf(Guardians().m_quests.quests, id); }
    static Section& Saved() { return Guardians(); }
};
static QuestSet quests({.rows = [] { return guardianQuests.All(); },
                        .record = GuardianQuests::Record,
                        .section = GuardianQuests::Saved,
                        .isOpen = [] { return Guardians().IsOpen(); }});

QuestSet& StarGuardiansData::Quests() { return quests; }

void StarGuardiansData::Refresh() {
    Follow();
    if (!IsOpen()) return;
    m_quests.Renew(quests, GameClock::Instance().GetEndTimeOfDaySeconds());
    if (std::exchange(m_ready, Today()) != Today()) SaveSoon();
}

void StarGuardiansData::End() {
    LiveEventData::End();
    if (m_ready >= 0 && m_ready < int(Days().size()) && Take(m_ready))
        Profile<KeptGifts>().Keep(Days()[size_t(m_ready)]->GetGifts());
}
