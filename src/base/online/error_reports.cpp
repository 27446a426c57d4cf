#include "error_reports.h"

#include "base/build_settings.h"
#include "game_client.h"

#include <mutex>

using std::chrono::steady_clock;

static std::mutex s_mutex;
static std::string s_pending;
static std::optional<steady_clock::time_point> s_lastTime;
static void (*s_previousHandler)(const std::string&) = nullptr;

void ErrorReports::Begin() {
    if (!BuildSettings::Instance().logExceptionToServer || s_previousHandler) return;
    s_previousHandler = Engine::onError;
    Engine::onError = [](const std::string& text) {
        if (s_previousHandler) s_previousHandler(text);
        Add(text);
    };
}

void ErrorReports::Add(const std::string& text) {
    constexpr std::chrono::seconds kMinInterval(3);
    const std::lock_guard lock(s_mutex);
    const auto now = steady_clock::now();
    const auto lastTime = std::exchange(s_lastTime, now);
    if (!lastTime || now - *lastTime >= kMinInterval) s_pending = text;
}

void ErrorReports::Send() {
    std::string text;
    {
        const std::lock_guard lock(s_mutex);
        text.swap(s_pending);
    }
    if (text.empty()) return;
    Fields headers = GameClient::OriginHeaders();
    headers.emplace_back("type", "Exception");
    GameClient::Send({"POST", "data/exception/log", {}, std::move(headers), std::move(text)},
                     GameClient::Headers::PLAYER, {});
}
