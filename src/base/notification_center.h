#pragma once
#include "badge_type.h"
#include "engine/event.h"
#include "singleton.h"

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

struct Notification {
    std::string name;
    BadgeType type = BadgeType::None;  // of a badge: what waits for the player ...
    int count = 0;                     // ... and how many
};

// News by name; above all the red dots of the menus. Badge widgets observe "UpdateBadge" and the name of their type, or
// "UpdateBadgeExtra" to hear of all types. Observers are methods that take `const Notification&`; each is called once.
class NotificationCenter : public Singleton<NotificationCenter> {
public:
    template<auto Method, class T>
    void AddObserver(T* observer, const std::string& name) {
        RemoveObserver<Method>(observer, name);
        m_observers[name].template Add<Method>(observer);
    }
    template<auto Method, class T>
    void RemoveObserver(T* observer, const std::string& name) {
        m_observers[name].template Remove<Method>(observer);
    }
    void PostNotification(const Notification& notification);
    void PostNotificationBadge(BadgeType type, int count);
    int BadgeCount(BadgeType type) const;  // the last one that was told

    void ExecuteInMainThread(std::function<void()> action);  // from any thread; runs in the next frame
    void RunQueued();

private:
    std::map<std::string, Engine::Event<const Notification&>> m_observers;
    std::map<BadgeType, int> m_badges;
    std::mutex m_lock;
    std::vector<std::function<void()>> m_queued;
};
