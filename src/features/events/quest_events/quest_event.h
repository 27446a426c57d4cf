#pragma once
#include "features/events/live_event.h"
#include "player/profile.h"
#include "quest_event_data.h"

// Joins a small event to the game.
//     static const QuestEvent<ThreeGoalsData> threeGoals;
template<class Data>
struct QuestEvent {
    QuestEvent() { QuestEventData::Sets()[Data::KIND.event] = &quests; }
    static Data& Get() { return Profile<Data>(); }
    static Gifts Reward(size_t place) { return Data::KIND.reward(Get().QuestRows().at(place)->id); }

    QuestSet quests{{.rows = [] { return Get().QuestRows(); },
                     .record = [](int id) -> QuestItem& { return Get().Record(id); },
                     .section = []() -> Section& { return Get(); },
                     .isOpen = [] { return Get().IsOpen(); },
                     .reward = Data::KIND.reward ? Reward : nullptr}};
    LiveEvent event{{.type = Data::KIND.event,
                     .scene = "EventScene",
                     .data = []() -> LiveEventData& { return Get(); },
                     .count = [] { return Get().CountWaiting(); },
                     .refresh = [] { Get().Refresh(); },
                     .page = Data::KIND.page}};
};
