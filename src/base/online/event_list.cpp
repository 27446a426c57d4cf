#include "event_list.h"

#include "base/log.h"
#include "base/time_manager.h"
#include "game_client.h"

#include <nlohmann/json.hpp>

#include <algorithm>

const ListedEvent* EventList::Find(int type) {
    const auto found = std::ranges::find(s_events, type, &ListedEvent::type);
    return found == s_events.end() ? nullptr : &*found;
}

const ListedEvent* EventList::Running(int type) {
    const int64_t now = TimeManager::Instance().NowInSeconds();
    const ListedEvent* event = Find(type);
    return event && event->start <= now && now < event->end ? event : nullptr;
}

void EventList::Fetch(std::function<void(bool)> callback) {
    GameClient::CreateGET("event/get", {}, [callback](const std::string& body, int status) {
        if (status == 200) Read(body);
        if (callback) callback(s_isKnown);
    });
}

bool EventList::Read(const std::string& text) {
    std::vector<ListedEvent> events;
    try {
        const auto rows = nlohmann::json::parse(text);
        if (!rows.is_array()) throw std::runtime_error("no list");
        for (const auto& row : rows)
            events.push_back({row.at("0"), row.at("1"), row.at("2"), row.at("3"), row.at("4"), row.at("5")});
    } catch (const std::exception& error) {
        Log::Error(std::string("[Events] The server's list cannot be read: ") + error.what());
        return false;
    }
    const auto same = [](const ListedEvent& a, const ListedEvent& b) {
        return a.id == b.id && a.data == b.data && a.start == b.start && a.end == b.end;
    };
    const bool isNew = !s_isKnown || !std::ranges::equal(events, s_events, same);
    s_events = std::move(events), s_isKnown = true;
    if (isNew) changed.RaiseGuarded();
    return true;
}
