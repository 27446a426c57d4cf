#include "log.h"

#include <iostream>

void Log::Info(const std::string& text) {
    if (IsTest) std::clog << text << '\n';
}

void Log::Error(const std::string& text) { Engine::LogError(text); }
