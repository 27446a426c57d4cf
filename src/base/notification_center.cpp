#include "notification_center.h"

void NotificationCenter::PostNotification(const Notification& notification) {
    const auto observers = m_observers.find(notification.name);
    if (observers != m_observers.end()) observers->second.RaiseGuarded(notification);
}

void NotificationCenter::PostNotificationBadge(BadgeType type, int count) {
    m_badges[type] = count;
    PostNotification({"UpdateBadge" + Engine::WriteText(type), type, count});
    PostNotification({"UpdateBadgeExtra", type, count});
}

int NotificationCenter::BadgeCount(BadgeType type) const {
    const auto badge = m_badges.find(type);
    return badge == m_badges.end() ? 0 : badge->second;
}

void NotificationCenter::ExecuteInMainThread(std::function<void()> action) {
    const std::lock_guard guard(m_lock);
    m_queued.push_back(std::move(action));
}

void NotificationCenter::RunQueued() {
    std::vector<std::function<void()>> actions;
    {
        const std::lock_guard guard(m_lock);
        actions.swap(m_queued);
    }
    for (const auto& action : actions) Engine::Guard("queued for the main thread", action);
}
