#include "midwinter_data.h"

#include "base/time_manager.h"
#include "design/base_data.h"
#include "design/gift_item_data.h"
#include "features/quests/kept_gifts.h"
#include "features/quests/quest_kind.h"
#include "player/base_user.h"
#include "player/grant_table.h"
#include "player/money.h"

REGISTER_SECTION(MidwinterData, .cloud = "mw", .load = 261)

static MidwinterData& Midwinter() { return Profile<MidwinterData>(); }

void MidwinterData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("12", m_steps), saved("14", snowflakes), saved("15", m_swapped), saved("16", m_day), saved("19", packs);
}

void MidwinterData::InitData() {
    LiveEventData::InitData();
    m_day = {}, m_steps.clear(), snowflakes = 0, m_swapped.clear(), packs.Clear();
}

// ---- Quests

struct MidwinterQuests {
    template<LocalDataType Table>
    static Rows<QuestItemData> Rows() {
        return BaseData::Instance().GetAllLocalData<QuestItemData>(Table);
    }
    static QuestItem& OfDay(int id) { return RecordOf(Midwinter().m_day.quests, id); }
    static QuestItem& Step(int id) { return RecordOf(Midwinter().m_steps, id); }
    static IData& Section() { return Midwinter(); }
};
// Among the quests stands what a victory brings.
static bool IsVictory(const QuestItemData& row) { return row.QuestType == QUEST_TYPE::PLAY_VICTORY; }

static QuestSet quests({.rows =
                            [] {
                                auto rows = MidwinterQuests::Rows<LocalDataType::EVENT_CHRISTMAS_QUEST>();
                                std::erase_if(rows, [](const auto& row) { return IsVictory(*row); });
                                return rows;
                            },
                        .record = MidwinterQuests::OfDay,
                        .section = MidwinterQuests::Section,
                        .isOpen = [] { return Midwinter().HasQuests(); }});
static QuestSet steps({.rows = MidwinterQuests::Rows<LocalDataType::EVENT_CHRISTMAS_COUNT_QUEST>,
                       .record = MidwinterQuests::Step,
                       .section = MidwinterQuests::Section,
                       .isOpen = [] { return Midwinter().IsOpen(); }});
static const QuestKind done(QUEST_TYPE::COUNT, TARGET_TYPE::CHRISTMAS_COUNT_RECEIVE, {}, Quest::Received,
                            [](Quest& step, Quest& received) { step.Add(&received.Set() == &quests); });

QuestSet& MidwinterData::Quests() { return quests; }
QuestSet& MidwinterData::Steps() { return steps; }
bool MidwinterData::HasQuests() const { return IsOpen() && SecondsLeft() > TimeManager::DAY_SECONDS; }

void MidwinterData::Refresh() {
    Follow();
    if (IsOpen()) m_day.Renew(quests, TimeManager::Instance().GetEndTimeOfDaySeconds());
}

// The snowflakes of the last quests have melted.
void MidwinterData::End() {
    quests.TakeRest();
    Profile<KeptGifts>().Keep(steps.TakeRest());
}

// ---- Snowflakes

static const GrantTable grant(ItemType::SnowFlakes, [](const Grant& grant) {
    Midwinter().snowflakes += grant.item.Quantity;
    grant.Log(), grant.Save(Midwinter());
});
[[maybe_unused]] static const bool balance = Money::RegisterBalance(
    ItemType::SnowFlakes, [] { return Midwinter().IsOpen() ? float(Midwinter().snowflakes) : 0.f; });

std::vector<ExchangeOffer> MidwinterData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : BaseData::Instance().GetAllLocalData<EventChristmasExchangeData>(
             LocalDataType::EVENT_CHRISTMAS_EXCHANGE_REWARDS)) {
        const auto swapped = m_swapped.find(row->Id);
        ExchangeOffer& offer = offers.emplace_back();
        offer.id = row->Id;
        AddGift(offer.price, 0, row->Price, ItemType::SnowFlakes);
        offer.goods = row->GetItemsData();
        offer.used = swapped == m_swapped.end() ? 0 : swapped->second;
        offer.limit = row->LimiteExchange;
    }
    return offers;
}

void MidwinterData::CountSwap(int offer) {
    ++m_swapped[offer];
    AddStackSaveData();
}
