#include "live_event_data.h"

#include "base/online/event_list.h"
#include "base/time_manager.h"

const ListedEvent* LiveEventData::Running() const {
    return TimeManager::Instance().IsSyncedTimeWithServer() ? EventList::Running(int(m_type)) : nullptr;
}

bool LiveEventData::IsOpen() const {
    const ListedEvent* event = Running();
    return event && event->id == m_run;
}

int64_t LiveEventData::SecondsLeft() const {
    const ListedEvent* event = Running();
    return event ? event->end - TimeManager::Instance().NowInSeconds() : 0;
}

int64_t LiveEventData::Begin() const {
    const ListedEvent* event = Running();
    return event ? event->start : 0;
}

void LiveEventData::SetSeen() {
    if (!std::exchange(m_isSeen, true)) AddStackSaveData();
}

void LiveEventData::Follow() {
    const TimeManager& time = TimeManager::Instance();
    const ListedEvent* event = Running();
    const bool isOther = event && event->id != m_run;
    // Without a word from the server the last known end holds.
    const bool isPast = !event && time.IsSyncedTimeWithServer() && time.NowInSeconds() >= m_end;
    if (!m_run.empty() && (isOther || isPast)) {
        End();
        m_run.clear();
        AddStackSaveData();
    }
    if (!event || (!isOther && event->end == m_end)) return;
    if (isOther) BeginRun();
    m_run = event->id, m_end = event->end;
    AddStackSaveData();
}
