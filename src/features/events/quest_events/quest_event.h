#pragma once
#include "features/events/live_event.h"
#include "player/profile.h"
#include "quest_event_data.h"

// Registers an event of quests with the game.
//     static const QuestEvent<ThreeGoalsData> threeGoals;
template<class Data>
struct QuestEvent {
    QuestEvent() { QuestEventData::QuestSets()[Data::CONFIG.event] = &quests; }
    static Data& Get() { return Profile<Data>(); }
    static Gifts Reward(size_t index) { return Data::CONFIG.reward(Get().QuestRows().at(index)->id); }

    QuestSet quests{{.rows = [] { return Get().QuestRows(); },
                     .progress = [](int id) -> QuestProgress& { return Get().ProgressOf(id); },
                     .section = []() -> Section& { return Get(); },
                     .isOpen = [] { return Get().IsRunning(); },
                     .reward = Data::CONFIG.reward ? Reward : nullptr}};
    LiveEvent event{{.type = Data::CONFIG.event,
                     .scene = "EventScene",
                     .data = []() -> LiveEventData& { return Get(); },
                     .countUnclaimed = [] { return Get().CountUnclaimed(); },
                     .refresh = [] { Get().Refresh(); },
                     .page = Data::CONFIG.page}};
};
