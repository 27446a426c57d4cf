#include "daily_quota.h"

#include "database.h"
#include "routes.h"

void DailyQuota::Consume(const RequestContext& call, const std::string& what, int64_t amount, int64_t most) {
    if (call.request.network.empty() || amount <= 0) return;
    const int64_t today = call.now / kDaySeconds;
    call.database.Execute("DELETE FROM share WHERE day < ?", today);
    const auto take = [&](const std::string& from, int64_t all) {
        call.database.Execute(
            "INSERT INTO share VALUES(?, ?, ?, ?) ON CONFLICT DO UPDATE SET taken = taken + excluded.taken", today,
            from, what, amount);
        if (call.database.Number("SELECT taken FROM share WHERE day = ? AND home = ? AND what = ?", today, from, what) >
            all)
            throw Refusal(ServerMessage::FEATURE_IS_BLOCKED, 429);
    };
    take(call.request.network, most);
    if (!call.request.site.empty()) take(call.request.site, most * kNetworksPerSite);
}
