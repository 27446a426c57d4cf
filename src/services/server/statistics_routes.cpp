#include "daily_quota.h"
#include "database.h"
#include "feature_routes.h"

#include <nlohmann/json.hpp>

#include <sstream>

using nlohmann::json;

static constexpr ServerError kFaulty = ServerError::FAIL;

// One line, since the server's owner reads it in a table.
static void CheckText(const std::string& text, size_t shortest) {
    constexpr size_t kLongest = 100;
    const size_t length = Untrusted::CountCharacters(text);
    if (length < shortest || length > kLongest || text.find('\n') != std::string::npos) throw Refusal(kFaulty);
}

static void CheckDetails(const json& details) {
    constexpr size_t kMost = 20;
    if (!details.is_object() || details.size() > kMost) throw Refusal(kFaulty);
    for (const auto& [name, value] : details.items()) {
        CheckText(name, 1);
        if (value.is_string()) CheckText(value.get_ref<const std::string&>(), 0);
        else if (!value.is_number()) throw Refusal(kFaulty);
    }
}

static void Store(const RequestContext& call, const json& event) {
    const int64_t time = Untrusted::Member(event, "time", 0, INT64_MAX, kFaulty);
    const std::string name = event.value("name", json()).is_string() ? event["name"] : "";
    const json details = event.value("details", json());
    CheckText(name, 1);
    CheckDetails(details);
    // A game that was offline may have had a wrong clock.
    call.database.Execute("INSERT INTO statistics(player, time, name, details) VALUES(?, ?, ?, ?)", call.playerId,
                          std::min(time, call.now), name, details.dump());
}

// The body has one event a line.
static std::string Add(const RequestContext& call) {
    constexpr int64_t kMostPerNetwork = 20000;  // leaves most of the daily bytes for backups
    constexpr size_t kLongest = 1 << 14;
    if (call.request.body.size() > kLongest) throw Refusal(ServerError::FAIL, HttpStatus::TOO_LARGE);
    int64_t count = 0;
    std::istringstream lines(call.request.body);
    for (std::string line; std::getline(lines, line); ++count) Store(call, Untrusted::Object(line, kFaulty));
    DailyQuota::Consume(call, "events", count, kMostPerNetwork);
    return kOkReply;
}

void AddStatisticsRoutes(const json&, Routes& routes) {
    routes["POST statistics/add"] = {Access::SECURED, Route::WRITES, Add};
}
