#pragma once
#include "engine/type.h"

// The number under which the server lists a live event. It stands in the event's own folder, and in what names its
// button and its badge:
//     static constexpr EventType TYPE{43};
enum class EventType { NONE = -1 };
bool ReadText(EventType& event, std::string_view text, Engine::ReferenceResolver&);  // of an event that there is
inline std::string WriteText(EventType event) { return std::to_string(int(event)); }
