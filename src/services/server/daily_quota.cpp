#include "daily_quota.h"

#include "database.h"
#include "routes.h"

void DailyQuota::Consume(const RequestContext& call, const std::string& what, int64_t amount, int64_t limit) {
    if (call.request.network.empty() || amount <= 0) return;
    const int64_t today = call.now / kDaySeconds;
    call.database.Execute("DELETE FROM share WHERE day < ?", today);
    const auto consume = [&](const std::string& from, int64_t max) {
        call.database.Execute(
            "INSERT INTO share VALUES(?, ?, ?, ?) ON CONFLICT DO UPDATE SET taken = taken + excluded.taken", today,
            from, what, amount);
        if (call.database.Number("SELECT taken FROM share WHERE day = ? AND home = ? AND what = ?", today, from, what) >
            max)
            throw Refusal(ServerError::FEATURE_IS_BLOCKED, HttpStatus::TOO_MANY_REQUESTS);
    };
    consume(call.request.network, limit);
    if (!call.request.site.empty()) consume(call.request.site, limit * kNetworksPerSite);
}
