#pragma once
#include "engine/type.h"

// The number of a live event on the server. Each event defines a constant, and UI templates contain the number:
//     static constexpr EventType TYPE{43};
enum class EventType { NONE = -1 };
void AddKnownEvent(EventType event);                                                 // called by EventBadge
bool ReadText(EventType& event, std::string_view text, Engine::ReferenceResolver&);  // false for unknown events
inline std::string WriteText(EventType event) { return std::to_string(int(event)); }
