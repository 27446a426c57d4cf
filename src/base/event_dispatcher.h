#pragma once
#include "engine/event.h"
#include "event_id.h"
#include "singleton.h"

#include <any>
#include <map>

// The bus on which features tell each other what has happened: a battle's result, a new level, the clock's tick.
// Listeners are methods that take `const std::any&`, empty where the event carries nothing; they fall out by themselves
// when their object is gone. One that fails is logged, and the others are called all the same.
//     EventDispatcher::Instance().RegisterListener<&QuestManager::OnHeroLevelUp>(EventID::HERO_LEVEL_UP, this);
//     EventDispatcher::Instance().PostEvent(EventID::HERO_LEVEL_UP, hero);
class EventDispatcher : public Singleton<EventDispatcher> {
public:
    template<auto Method, class T>
    void RegisterListener(EventID id, T* listener) {  // added twice is called twice
        m_events[id].template Add<Method>(listener);
    }
    template<auto Method, class T>
    void RemoveListener(EventID id, T* listener) {
        m_events[id].template Remove<Method>(listener);
    }
    void PostEvent(EventID id, const std::any& parameter = {}) {
        if (const auto event = m_events.find(id); event != m_events.end()) event->second.RaiseGuarded(parameter);
    }
    void ClearAllListener() { m_events.clear(); }

private:
    std::map<EventID, Engine::Event<const std::any&>> m_events;
};

// What an event carries, or T() when it is something else or nothing: ParameterOf<int>(parameter).
template<class T>
T ParameterOf(const std::any& parameter) {
    const T* value = std::any_cast<T>(&parameter);
    return value ? *value : T();
}
