#include "day_groups_data.h"

#include "base/game_clock.h"
#include "design/goods/group_item_data.h"
#include "features/quests/kept_gifts.h"
#include "player/money.h"
#include "quest_event.h"

REGISTER_SECTION(DayGroupsData, .cloud = "q3", .load = 270)

static constexpr QuestEventData::Kind kind{EventType::ACTIVITY_GIFT,
                                           "event_day_groups",
                                           "DayGroups/Page",
                                           LocalDataType::ACTIVITY_EVENT_QUEST,
                                           LocalDataType::ACTIVITY_EVENT_GIFT,
                                           false,
                                           [](const GiftItemData&) { return Gifts(); }};
static QuestEvent<DayGroupsData> event(kind);

DayGroupsData::DayGroupsData() : QuestEventData(kind) {}
QuestSet& DayGroupsData::Quests() const { return event.quests; }

void DayGroupsData::DescribeSaved(SavedFields& saved) {
    QuestEventData::DescribeSaved(saved);
    saved("7", m_since);
}

void DayGroupsData::InitData() {
    QuestEventData::InitData();
    m_since = 0;
}

static Rows<GroupItemData<QuestItemData>> Groups() {
    return BaseData::Instance().GetAllLocalData<GroupItemData<QuestItemData>>(kind.quests);
}

int DayGroupsData::Days() { return int(Groups().size()); }

int DayGroupsData::Today() const {
    return int((GameClock::Instance().NowInSeconds() - m_since) / GameClock::DAY_SECONDS);
}

bool DayGroupsData::IsOpenDay(int day) const {
    const int wait = IsForVips(day) ? day - 1 : day;  // it comes with the last of the others
    return m_since > 0 && GameClock::Instance().NowInSeconds() >= m_since + wait * GameClock::DAY_SECONDS;
}

Rows<QuestItemData> DayGroupsData::QuestRows() const {
    Rows<QuestItemData> rows;
    const auto groups = Groups();
    for (size_t day = 0; day < groups.size(); ++day)
        if (IsOpenDay(int(day))) rows.insert(rows.end(), groups[day]->itemData.begin(), groups[day]->itemData.end());
    return rows;
}

void DayGroupsData::Refresh() {
    QuestEventData::Refresh();
    if (!IsOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (m_since == 0 || m_since > now) m_since = now, SaveSoon();
    if (QuestRows().size() != Quests().Quests().size()) Quests().Read();
}

std::vector<Quest*> DayGroupsData::QuestsOf(int day) const {
    std::vector<Quest*> quests;
    for (const auto& row : Groups().at(size_t(day))->itemData)
        if (Quest* quest = Quests().Find(row->id)) quests.push_back(quest);
    return quests;
}

bool DayGroupsData::IsTaken(int day) const { return std::ranges::any_of(QuestsOf(day), &Quest::IsReceived); }

bool DayGroupsData::CanTake(int day) const {
    const auto quests = QuestsOf(day);
    return !quests.empty() && std::ranges::all_of(quests, &Quest::CanReceive) &&
           (!IsForVips(day) || Profile<Money>().IsVip());
}

bool DayGroupsData::Take(int day) {
    if (!CanTake(day)) return false;
    for (Quest* quest : QuestsOf(day)) quest->SetReceived();
    return true;
}

Gifts DayGroupsData::GiftsOf(int day) {
    const auto row = BaseData::Instance().GetLocalData<GiftItemData>(kind.gifts, day);
    return row ? row->GetGifts() : Gifts();
}

int DayGroupsData::CountWaiting() const {
    int count = 0;
    for (int day = 0; day < Days(); ++day) count += CanTake(day);
    return count;
}

void DayGroupsData::End() {
    Quests().Read();
    for (int day = 0; day < Days(); ++day)
        if (Take(day)) Profile<KeptGifts>().Keep(GiftsOf(day));
}
