#include "event_schedule.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "game_client.h"
#include "wire/untrusted_json.h"

#include <nlohmann/json.hpp>

#include <algorithm>

const ScheduledEvent* EventSchedule::Find(int type) {
    const auto found = std::ranges::find(s_events, type, &ScheduledEvent::type);
    return found == s_events.end() ? nullptr : &*found;
}

const ScheduledEvent* EventSchedule::FindRunning(int type) {
    const int64_t now = GameClock::Instance().NowInSeconds();
    const ScheduledEvent* event = Find(type);
    return event && event->start <= now && now < event->end ? event : nullptr;
}

void EventSchedule::Fetch(std::function<void(bool)> callback) {
    GameClient::SendGet("event/get", {}, [callback](const std::string& body, int status) {
        if (status == HttpStatus::OK) ReplaceWith(body);
        if (callback) callback(s_isLoaded);
    });
}

// A missing member is empty or zero.
template<class T>
static T ReadMember(const nlohmann::json& row, const char* key) {
    const auto cell = row.find(key);
    return cell == row.end() || cell->is_null() ? T() : cell->template get<T>();
}

// The server sends null if there are no events.
bool EventSchedule::ReplaceWith(const std::string& list) {
    const auto rows = UntrustedJson::Parse(list);
    if (!rows.is_array() && !rows.is_null()) {
        Log::Error("[Events] The server's answer is no list of events");
        return false;
    }
    std::vector<ScheduledEvent> events;
    for (const auto& row : rows)
        Engine::RunGuarded("event list", [&] {
            if (!row.is_object()) throw std::runtime_error("an entry is no event");
            const int type = ReadMember<int>(row, "1");
            if (std::ranges::count(events, type, &ScheduledEvent::type) > 0)
                return Log::Error("[Event] Exists many event type: " + std::to_string(type));
            events.push_back({ReadMember<std::string>(row, "0"), type, ReadMember<std::string>(row, "2"),
                              ReadMember<std::string>(row, "3"), ReadMember<int64_t>(row, "4"),
                              ReadMember<int64_t>(row, "5")});
        });
    if (events.empty() && !rows.empty()) return false;  // all entries are invalid
    const auto same = [](const ScheduledEvent& a, const ScheduledEvent& b) {
        return a.id == b.id && a.data == b.data && a.start == b.start && a.end == b.end;
    };
    const bool isNew = !s_isLoaded || !std::ranges::equal(events, s_events, same);
    s_events = std::move(events);
    s_isLoaded = true;
    if (isNew) changed.RaiseGuarded();
    return true;
}
