#pragma once
#include "design/base_data.h"
#include "features/events/live_event.h"
#include "player/base_user.h"
#include "quest_event_data.h"

// Joins a small event to the game.
template<class Data>
struct QuestEvent {
    explicit QuestEvent(const QuestEventData::Kind& kind)
        : quests({.rows = [] { return Get().QuestRows(); },
                  .record = [](int id) -> QuestItem& { return Get().Record(id); },
                  .section = []() -> Section& { return Get(); },
                  .isOpen = [] { return Get().IsOpen(); },
                  .reward = Reward}),
          event({.type = kind.event,
                 .scene = "EventScene",
                 .data = []() -> LiveEventData& { return Get(); },
                 .count = [] { return Get().CountWaiting(); },
                 .refresh = [] { Get().Refresh(); },
                 .page = kind.page}) {
        BaseUser::RegisterEvent({kind.event}, []() -> Record* { return &Get(); });
    }
    static Data& Get() { return Profile<Data>(); }
    static Gifts Reward(size_t place) {
        const auto gifts = BaseData::Instance().GetAllLocalData<GiftItemData>(Get().GetKind().gifts);
        const auto quest = size_t(Get().QuestRows().at(place)->id);
        return quest < gifts.size() ? Get().GetKind().reward(*gifts[quest]) : Gifts();
    }
    QuestSet quests;
    LiveEvent event;
};
