#include "log.h"

#include <iostream>

void Log::Info(const std::string& text) {
    if (isInfoEnabled) std::clog << text << '\n';
}

void Log::Error(const std::string& text) { Engine::LogError(text); }
