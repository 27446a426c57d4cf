#include "pass_data.h"

#include "base/game_clock.h"
#include "base/online/event_list.h"
#include "features/quests/kept_gifts.h"
#include "player/profile.h"
#include "player/rewards.h"

void PassData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("6", m_progress), saved("7", m_periods[DAY]), saved("8", m_periods[WEEK]), saved("9", m_periods[WEEK].number);
}

void PassData::InitData() {
    LiveEventData::InitData();
    m_progress.InitData();
    for (QuestPeriod& period : m_periods) period = {};
    m_progress.level = Levels().first;
}

// ---- The track

void PassData::AddPoints(int number) {
    m_progress.AddPoints(number, Levels());
    Changed();
}

void PassData::AddLevels(int number) {
    m_progress.AddLevels(number, Levels());
    Changed();
}

void PassData::SetHolder() {
    m_progress.isHolder = true;
    Changed();
}

Gifts PassData::GiftsAt(Place place) const {
    const auto& table = place.row == FREE ? m_kind->freeGifts : m_kind->paidGifts;
    return place.step < table.Size() ? table[place.step]->GetGifts() : Gifts();
}

void PassData::SetTaken(Place place) {
    m_progress.SetTaken(place.row, Goal(place.step));
    SaveSoon();
}

int PassData::CountWaiting() const {
    if (!IsOpen()) return 0;
    return !Waiting().empty() + (CountReady(DAY) > 0) + (CountReady(WEEK) > 0);
}

// ---- Quests

static constexpr int64_t kWeek = 7 * GameClock::DAY_SECONDS;

Rows<QuestItemData> PassData::QuestRows(Period period) const {
    auto rows = (period == DAY ? m_kind->dailyQuests : m_kind->weeklyQuests).All();
    std::erase_if(rows, [this](const auto& row) {
        const auto* ofOneWeek = dynamic_cast<const PassQuestItemData*>(row.get());
        return ofOneWeek && ofOneWeek->weeklyIndex != m_periods[WEEK].number;
    });
    return rows;
}

void PassData::Refresh() {
    Follow();
    if (!IsOpen()) return;
    const GameClock& time = GameClock::Instance();
    m_periods[DAY].Renew(Quests(DAY), time.GetEndTimeOfDaySeconds());
    const ListedEvent& season = *Running();
    const int week = int((time.NowInSeconds() - season.start) / kWeek);
    m_periods[WEEK].Renew(Quests(WEEK), std::min(NextWeek(season), season.end), kWeek, week);
}

int64_t PassData::NextWeek(const ListedEvent& season) const {
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (!m_kind->hasLongFirstWeek) return season.start + ((now - season.start) / kWeek + 1) * kWeek;
    int64_t next = season.start + (4 - (season.end - now) / kWeek) * kWeek;
    while (next <= now) next += kWeek;
    return next;
}

// Points of the last quests may still bring a level.
void PassData::End() {
    Rewards::AddData(QuestSet::TakeRestOf(*this), true, m_kind->giftSource);
    KeepWaiting();
}
