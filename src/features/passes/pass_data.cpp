#include "pass_data.h"

#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"
#include "player/rewards.h"

void PassData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("6", m_progress), saved("7", m_periods[DAY]), saved("8", m_periods[WEEK]),
        saved("9", m_periods[WEEK].listNumber);
}

void PassData::InitData() {
    LiveEventData::InitData();
    m_progress = {};
    m_progress.level = Levels().firstLevel;
    for (PeriodicQuests& period : m_periods) period = {};
}

// ---- The track

void PassData::AddPoints(int number) {
    m_progress.AddPoints(number, Levels());
    SaveChange();
}

void PassData::AddLevels(int number) {
    m_progress.AddLevels(number, Levels());
    SaveChange();
}

void PassData::GrantPass() {
    m_progress.hasPass = true;
    SaveChange();
}

Gifts PassData::GiftsAt(Slot slot) const {
    const auto& table = slot.row == FREE ? m_config->freeGifts : m_config->paidGifts;
    return slot.step < table.Size() ? table[slot.step]->GetGifts() : Gifts();
}

void PassData::SetTaken(Slot slot) {
    m_progress.SetTaken(slot.row, Goal(slot.step));
    SaveSoon();
}

int PassData::CountUnclaimed() const {
    if (!IsOpen()) return 0;
    return !UnclaimedSlots().empty() + (CountUnclaimedQuests(DAY) > 0) + (CountUnclaimedQuests(WEEK) > 0);
}

// ---- Quests

static constexpr int64_t kWeek = 7 * GameClock::DAY_SECONDS;

Rows<QuestItemData> PassData::QuestRows(Period period) const {
    auto rows = (period == DAY ? m_config->dailyQuests : m_config->weeklyQuests).All();
    std::erase_if(rows, [this](const auto& row) {
        const auto* weeklyRow = dynamic_cast<const PassQuestItemData*>(row.get());
        return weeklyRow && weeklyRow->weeklyIndex != m_periods[WEEK].listNumber;
    });
    return rows;
}

void PassData::Refresh() {
    UpdateRun();
    if (!IsOpen()) return;
    const GameClock& time = GameClock::Instance();
    m_periods[DAY].Renew(Quests(DAY), time.EndOfGameDay());
    const ScheduledEvent& season = *FindCurrentRun();
    const int week = int((time.NowInSeconds() - season.start) / kWeek);
    m_periods[WEEK].Renew(Quests(WEEK), NextWeekStart(season), kWeek, week);
}

int64_t PassData::NextWeekStart(const ScheduledEvent& season) const {
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (!m_config->hasLongFirstWeek) return season.start + ((now - season.start) / kWeek + 1) * kWeek;
    // Counts the whole weeks that are left of four. A season of 20 days thus begins with a week of 14 days.
    constexpr int kWeeks = 4;
    int64_t next = season.start + (kWeeks - (season.end - now) / kWeek) * kWeek;
    while (next <= now) next += kWeek;
    return next;
}

// Claim the quests first: their points may still bring a level.
void PassData::SettleRun() {
    Rewards::Give(QuestSet::TakeUnclaimedOf(*this), true, m_config->giftSource);
    StoreUnclaimed();
}
