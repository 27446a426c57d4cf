#include "log.h"

#include "log_display.h"

#include <iostream>

void Log::Info(const std::string& text) {
    if (!isInfoEnabled) return;
    std::clog << text << '\n';
    LogDisplay::Add(text);
}

void Log::Error(const std::string& text) { Engine::LogError(text); }
