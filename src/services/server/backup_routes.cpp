#include "base/online/wire/string_compressor.h"
#include "daily_quota.h"
#include "database.h"
#include "feature_routes.h"

#include <nlohmann/json.hpp>

static std::string Load(const RequestContext& call) {  // empty: there is no copy yet
    const auto copy = call.database.First<std::string>("SELECT packed FROM copy WHERE player = ?", call.playerId);
    return copy ? std::get<0>(*copy) : "";
}

// The new copy takes the place of the older one, so it has to be a whole profile.
static void CheckBackup(const Request& request) {
    const auto profile = StringCompressor::DecompressString(request.body);
    if (!profile || !nlohmann::json::accept(*profile)) throw Refusal(ServerMessage::FAIL);
}

static std::string Save(const RequestContext& call) {
    call.database.Execute("INSERT OR REPLACE INTO copy VALUES(?, ?)", call.playerId, call.request.body);
    return kOkReply;
}

// For the makers of the game, who read the newest ones in the file.
static std::string LogException(const RequestContext& call) {
    constexpr int kKept = 10000;
    constexpr size_t kLongest = 8000, kLongestName = 100;
    DailyQuota::Consume(call, "reports", 1, kKept / 100);  // they would push out those of others
    call.database.Execute("INSERT INTO failure(time, version, device, text) VALUES(?, ?, ?, ?)", call.now,
                          call.request.Header("game_version").substr(0, kLongestName),
                          call.request.Header("device_model").substr(0, kLongestName),
                          std::string_view(call.request.body).substr(0, kLongest));
    call.database.Execute("DELETE FROM failure WHERE id <= last_insert_rowid() - ?", kKept);
    return kOkReply;
}

void AddBackupRoutes(const nlohmann::json&, Routes& routes) {
    routes["GET data/load"] = {Access::SECURED, Route::READS, Load};
    routes["POST data/save"] = {Access::SECURED, Route::WRITES, Save, CheckBackup};
    routes["POST data/exception/log"] = {Access::PLAYER, Route::WRITES, LogException};
}
