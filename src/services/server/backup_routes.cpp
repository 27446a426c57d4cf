#include "base/online/wire/string_compressor.h"
#include "daily_share.h"
#include "database.h"
#include "features.h"

#include <nlohmann/json.hpp>

static std::string Load(const Call& call) {  // empty: there is no copy yet
    const auto copy = call.data.First<std::string>("SELECT packed FROM copy WHERE player = ?", call.player);
    return copy ? std::get<0>(*copy) : "";
}

// The new copy takes the place of the older one, so it has to be a whole profile.
static void CheckCopy(const Request& request) {
    const auto profile = StringCompressor::DecompressString(request.body);
    if (!profile || !nlohmann::json::accept(*profile)) throw Refusal(ServerMessage::FAIL);
}

static std::string Save(const Call& call) {
    call.data.Do("INSERT OR REPLACE INTO copy VALUES(?, ?)", call.player, call.request.body);
    return kDone;
}

// For the makers of the game, who read the newest ones in the file.
static std::string LogException(const Call& call) {
    constexpr int kKept = 10000;
    constexpr size_t kLongest = 8000, kLongestName = 100;
    DailyShare::Take(call, "reports", 1, kKept / 100);  // they would push out those of others
    call.data.Do("INSERT INTO failure(time, version, device, text) VALUES(?, ?, ?, ?)", call.now,
                 call.request.Header("game_version").substr(0, kLongestName),
                 call.request.Header("device_model").substr(0, kLongestName),
                 std::string_view(call.request.body).substr(0, kLongest));
    call.data.Do("DELETE FROM failure WHERE id <= last_insert_rowid() - ?", kKept);
    return kDone;
}

void AddBackupRoutes(const nlohmann::json&, Routes& routes) {
    routes["GET data/load"] = {Access::SECURED, Route::READS, Load};
    routes["POST data/save"] = {Access::SECURED, Route::WRITES, Save, CheckCopy};
    routes["POST data/exception/log"] = {Access::PLAYER, Route::WRITES, LogException};
}
