#include "event_list.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "game_client.h"
#include "wire/outside_json.h"

#include <nlohmann/json.hpp>

#include <algorithm>

const ListedEvent* EventList::Find(int type) {
    const auto found = std::ranges::find(s_events, type, &ListedEvent::type);
    return found == s_events.end() ? nullptr : &*found;
}

const ListedEvent* EventList::Running(int type) {
    const int64_t now = GameClock::Instance().NowInSeconds();
    const ListedEvent* event = Find(type);
    return event && event->start <= now && now < event->end ? event : nullptr;
}

void EventList::Fetch(std::function<void(bool)> callback) {
    GameClient::CreateGET("event/get", {}, [callback](const std::string& body, int status) {
        if (status == 200) Read(body);
        if (callback) callback(s_isKnown);
    });
}

// What an entry leaves out is empty or zero.
template<class T>
static T Cell(const nlohmann::json& row, const char* key) {
    const auto cell = row.find(key);
    return cell == row.end() || cell->is_null() ? T() : cell->template get<T>();
}

// Null instead of a list: nothing is on.
bool EventList::Read(const std::string& text) {
    const auto rows = OutsideJson::Read(text);
    if (!rows.is_array() && !rows.is_null()) {
        Log::Error("[Events] The server's answer is no list of events");
        return false;
    }
    std::vector<ListedEvent> events;
    for (const auto& row : rows)
        Engine::Guard("event list", [&] {
            if (!row.is_object()) throw std::runtime_error("an entry is no event");
            const int type = Cell<int>(row, "1");
            if (std::ranges::count(events, type, &ListedEvent::type) > 0)
                return Log::Error("[Event] Exists many event type: " + std::to_string(type));
            events.push_back({Cell<std::string>(row, "0"), type, Cell<std::string>(row, "2"),
                              Cell<std::string>(row, "3"), Cell<int64_t>(row, "4"), Cell<int64_t>(row, "5")});
        });
    if (events.empty() && !rows.empty()) return false;  // there is nothing in it that could be trusted
    const auto same = [](const ListedEvent& a, const ListedEvent& b) {
        return a.id == b.id && a.data == b.data && a.start == b.start && a.end == b.end;
    };
    const bool isNew = !s_isKnown || !std::ranges::equal(events, s_events, same);
    s_events = std::move(events), s_isKnown = true;
    if (isNew) changed.RaiseGuarded();
    return true;
}
