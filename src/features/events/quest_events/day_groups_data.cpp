#include "day_groups_data.h"

#include "base/game_clock.h"
#include "design/goods/group_item_data.h"
#include "features/quests/kept_gifts.h"
#include "features/quests/quest_kind.h"
#include "player/money.h"
#include "quest_event.h"
#include "screens/screen_refresh.h"

REGISTER_SECTION(DayGroupsData, .cloud = "q3", .event = "ACTIVITY_GIFT", .load = 270)

static const DesignTable groups("EventDataLoader/dayGroupsQuests", Floors<QuestItemData>());
static const DesignTable<GiftItemData> groupGifts("EventDataLoader/dayGroupsGifts");
const QuestEventData::Kind DayGroupsData::KIND{
    .event = EventType(3), .section = "event_day_groups", .page = "DayGroups/Page", .reward = [](int) {
        return Gifts();
    }};
static const QuestEvent<DayGroupsData> dayGroups;
static const QuestKind otherDays(
    "COMPLETE EVENT_ACTIVITY_QUEST", "quest/complete_day_to_day",
    [](const Quest&) { return Profile<DayGroupsData>().CountDone(); }, Quest::Completed);

void DayGroupsData::DescribeSaved(SavedFields& saved) {
    QuestEventData::DescribeSaved(saved);
    saved("7", m_since);
}

void DayGroupsData::InitData() {
    QuestEventData::InitData();
    m_since = 0;
}

int DayGroupsData::Days() { return groups.Size(); }

int DayGroupsData::Today() const {
    return int((GameClock::Instance().NowInSeconds() - m_since) / GameClock::DayLength());
}

int64_t DayGroupsData::SecondsToNextDay() const {
    return m_since + (Today() + 1) * GameClock::DayLength() - GameClock::Instance().NowInSeconds();
}

int64_t DayGroupsData::OpensAt(int day) const {
    const int wait = IsForVips(day) ? day - 1 : day;  // it comes with the last of the others
    return m_since + wait * GameClock::DayLength();
}
bool DayGroupsData::IsOpenDay(int day) const {
    return m_since > 0 && GameClock::Instance().NowInSeconds() >= OpensAt(day);
}
bool DayGroupsData::CanReach(int day) const {
    return OpensAt(day) < GameClock::Instance().NowInSeconds() + SecondsLeft();
}

Rows<QuestItemData> DayGroupsData::QuestRows() const {
    Rows<QuestItemData> rows;
    for (int day = 0; day < Days(); ++day)
        if (IsOpenDay(day)) rows.insert(rows.end(), groups[day]->itemData.begin(), groups[day]->itemData.end());
    return rows;
}

void DayGroupsData::Refresh() {
    QuestEventData::Refresh();
    if (!IsOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (m_since == 0 || m_since > now) m_since = now, SaveSoon();
    if (QuestRows().size() != Quests().Quests().size()) Quests().Read();
    ScreenRefresh::AskIn(double(SecondsToNextDay()));
}

std::vector<Quest*> DayGroupsData::QuestsOf(int day) const {
    std::vector<Quest*> quests;
    for (const auto& row : groups[day]->itemData)
        if (Quest* quest = Quests().Find(row->id)) quests.push_back(quest);
    return quests;
}

std::vector<std::shared_ptr<Quest>> DayGroupsData::QuestsToCome(int day) const {
    auto quests = ToRead(groups[day]->itemData);
    for (const auto& quest : quests) quest->CatchUp();  // the last day asks for what he may have by now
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

Gifts DayGroupsData::GiftsOf(int day) { return GiftsIn(groupGifts, day); }

int DayGroupsData::CountDone() const {
    int count = 0;
    for (int day = 0; !IsForVips(day); ++day) count += IsTaken(day) || CanTake(day);
    return count;
}

int DayGroupsData::CountWaiting() const {
    int count = 0;
    for (int day = 0; day < Days(); ++day) count += CanTake(day);
    return count;
}

void DayGroupsData::End() {
    Quests().Make();
    for (int day = 0; day < Days(); ++day)
        if (Take(day)) Profile<KeptGifts>().Keep(GiftsOf(day));
    Quests().Read();
}
