#include "server_log.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <mutex>

static std::mutex s_mutex;
static int64_t s_hour = 0;
static int s_lines = 0;

void ServerLog::Write(const std::string& line, int64_t now) {
    constexpr int kMostLines = 1000;
    constexpr size_t kLongest = 200;
    constexpr int64_t kHourSeconds = 3600;
    std::string text = line.substr(0, kLongest);
    std::ranges::replace_if(
        text, [](char letter) { return letter < ' ' || letter > '~'; }, '?');

    const std::lock_guard lock(s_mutex);
    if (now / kHourSeconds != s_hour) {
        s_hour = now / kHourSeconds;
        s_lines = 0;
    }
    ++s_lines;
    if (s_lines > kMostLines) return;
    const time_t seconds = now;
    tm local{};
    localtime_r(&seconds, &local);
    char time[32] = "";
    std::strftime(time, sizeof time, "%F %T", &local);
    std::fprintf(stderr, "%s %s%s\n", time, text.c_str(),
                 s_lines == kMostLines ? " (the rest of this hour is left out)" : "");
}
