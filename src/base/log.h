#pragma once
#include "engine/log.h"

#include <string>

// Log lines for developers. They start with the subsystem in brackets: "[Time] ...". Do not log events of normal play
// as errors.
class Log {
public:
    static inline bool isInfoEnabled = true;
    static void Info(const std::string& text);
    static void Error(const std::string& text);
};
