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

void LiveEventData::Follow() {
    const ListedEvent* event = Running();
    if (!event || event->id == m_run) return;
    BeginRun();
    m_run = event->id;
    AddStackSaveData();
}
