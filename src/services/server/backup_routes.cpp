#include "base/online/wire/data_encryption.h"
#include "base/online/wire/string_compressor.h"
#include "daily_quota.h"
#include "database.h"
#include "feature_routes.h"

static std::string FindCopy(const RequestContext& call) {  // empty if there is none yet
    const auto copy = call.database.First<std::string>("SELECT packed FROM copy WHERE player = ?", call.playerId);
    return copy ? std::get<0>(*copy) : "";
}

static bool IsListed(const std::string& copy, const std::string& tags) {
    return tags.find(HashHelper::EntityTag(copy)) != tags.npos;
}

static std::string Load(const RequestContext& call) {
    std::string copy = FindCopy(call);
    const std::string& known = call.request.Header("if-none-match");
    if (!known.empty() && IsListed(copy, known)) throw Refusal(ServerError::FAIL, HttpStatus::NOT_MODIFIED);
    return copy;
}

// Refuses data that is damaged or incomplete, since a backup replaces the player's last copy. The checksum in the
// packed text is enough for that: parsing the profile would take longer than everything else.
static void CheckBackup(const Request& request) {
    if (!StringCompressor::DecompressString(request.body)) throw Refusal(ServerError::FAIL);
}

// Replaces only a copy that the game knows: any other has progress of another device. Older games send no list.
static std::string Save(const RequestContext& call) {
    const std::string& known = call.request.Header("if-match");
    if (!known.empty() && !IsListed(FindCopy(call), known))
        throw Refusal(ServerError::FAIL, HttpStatus::PRECONDITION_FAILED);
    call.database.Execute("INSERT OR REPLACE INTO copy VALUES(?, ?)", call.playerId, call.request.body);
    return kOkReply;
}

// Stores an error report for the developers. Only the newest reports are kept.
static std::string LogException(const RequestContext& call) {
    constexpr int kKept = 10000;
    constexpr size_t kLongest = 8000, kLongestName = 100;
    DailyQuota::Consume(call, "reports", 1, kKept / 100);  // so that one network cannot push out all other reports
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
