#pragma once
#include "engine/log.h"

#include <string>

// Lines for developers, with the area in brackets in front: "[Time] ...". Errors always reach the engine's log;
// whoever would only warn of something that happens in normal play says nothing.
class Log {
public:
    static inline bool isInfoEnabled = true;  // are there Info lines?
    static void Info(const std::string& text);
    static void Error(const std::string& text);
};
