#include "day_groups_data.h"

#include "base/game_clock.h"
#include "design/goods/group_item_data.h"
#include "design/row_count_check.h"
#include "features/quests/quest_kind.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/money.h"
#include "quest_event.h"
#include "screens/screen_refresh.h"

REGISTER_SECTION(DayGroupsData, .cloud = "q3", .event = "ACTIVITY_GIFT", .load = 270)

static const DesignTable groups("EventDataLoader/dayGroupsQuests", GroupedItems<QuestItemData>());
static const DesignTable<RuneGiftListData> groupGifts("EventDataLoader/dayGroupsGifts");
static const RowCountCheck dayGifts(groups, {groupGifts});
const QuestEventData::Config DayGroupsData::CONFIG{
    .event = EventType(3), .section = "event_day_groups", .page = "DayGroups/Page", .reward = [](int) {
        return Gifts();
    }};
static const QuestEvent<DayGroupsData> dayGroups;
static const QuestKind otherDays(
    "COMPLETE EVENT_ACTIVITY_QUEST", "quest/complete_day_to_day",
    [](const Quest&) { return Profile<DayGroupsData>().CountCompletedDays(); }, Quest::Completed);

void DayGroupsData::DescribeSaved(SavedFields& saved) {
    QuestEventData::DescribeSaved(saved);
    saved("7", m_startTime);
}

int DayGroupsData::DayCount() { return groups.Size(); }

int DayGroupsData::Today() const {
    return int((GameClock::Instance().NowInSeconds() - m_startTime) / GameClock::GameDaySeconds());
}

int64_t DayGroupsData::SecondsToNextDay() const {
    return m_startTime + (Today() + 1) * GameClock::GameDaySeconds() - GameClock::Instance().NowInSeconds();
}

int64_t DayGroupsData::OpensAt(int day) const {
    const int wait = IsForVips(day) ? day - 1 : day;  // the day for VIPs opens together with the last of the others
    return m_startTime + wait * GameClock::GameDaySeconds();
}
bool DayGroupsData::IsDayOpen(int day) const {
    return m_startTime > 0 && GameClock::Instance().NowInSeconds() >= OpensAt(day);
}
bool DayGroupsData::CanReach(int day) const {
    return OpensAt(day) < GameClock::Instance().NowInSeconds() + SecondsLeft();
}

Rows<QuestItemData> DayGroupsData::QuestRows() const {
    Rows<QuestItemData> rows;
    for (int day = 0; day < DayCount(); ++day)
        if (IsDayOpen(day)) rows.insert(rows.end(), groups[day]->itemData.begin(), groups[day]->itemData.end());
    return rows;
}

void DayGroupsData::Refresh() {
    QuestEventData::Refresh();
    if (!IsOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (m_startTime == 0 || m_startTime > now) {
        m_startTime = now;
        SaveSoon();
    }
    if (QuestRows().size() != Quests().Quests().size()) Quests().Reload();
    ScreenRefresh::RefreshIn(double(SecondsToNextDay()));
}

std::vector<Quest*> DayGroupsData::QuestsOf(int day) const {
    std::vector<Quest*> quests;
    for (const auto& row : groups[day]->itemData)
        if (Quest* quest = Quests().Find(row->id)) quests.push_back(quest);
    return quests;
}

std::vector<std::shared_ptr<Quest>> DayGroupsData::UpcomingQuests(int day) const {
    auto quests = PreviewQuests(groups[day]->itemData);
    for (const auto& quest : quests) quest->CatchUp();  // shows what the player has already reached
    return quests;
}

bool DayGroupsData::IsTaken(int day) const { return std::ranges::any_of(QuestsOf(day), &Quest::IsClaimed); }

bool DayGroupsData::CanTake(int day) const {
    const auto quests = QuestsOf(day);
    return !quests.empty() && std::ranges::all_of(quests, &Quest::CanClaim) &&
           (!IsForVips(day) || Profile<Money>().IsVip());
}

bool DayGroupsData::Take(int day) {
    if (!CanTake(day)) return false;
    for (Quest* quest : QuestsOf(day)) quest->MarkClaimed();
    return true;
}

Gifts DayGroupsData::GiftsOf(int day) { return GiftsIn(groupGifts, day); }

int DayGroupsData::CountCompletedDays() const {
    int count = 0;
    for (int day = 0; !IsForVips(day); ++day) count += IsTaken(day) || CanTake(day);
    return count;
}

int DayGroupsData::CountUnclaimed() const {
    int count = 0;
    for (int day = 0; day < DayCount(); ++day) count += CanTake(day);
    return count;
}

void DayGroupsData::SettleRun() {
    Quests().CreateQuests();
    for (int day = 0; day < DayCount(); ++day)
        if (Take(day)) Profile<UnclaimedGifts>().Add(GiftsOf(day));
    Quests().Reload();
}
