#include "daily_share.h"

#include "database.h"
#include "routes.h"

void DailyShare::Take(const Call& call, const std::string& what, int64_t amount, int64_t most) {
    if (call.request.home.empty() || amount <= 0) return;
    const int64_t today = call.now / kDaySeconds;
    call.data.Do("DELETE FROM share WHERE day < ?", today);
    const auto take = [&](const std::string& from, int64_t all) {
        call.data.Do("INSERT INTO share VALUES(?, ?, ?, ?) ON CONFLICT DO UPDATE SET taken = taken + excluded.taken",
                     today, from, what, amount);
        if (call.data.Number("SELECT taken FROM share WHERE day = ? AND home = ? AND what = ?", today, from, what) >
            all)
            throw Refusal(ServerMessage::FEATURE_IS_BLOCKED, 429);
    };
    take(call.request.home, most);
    if (!call.request.town.empty()) take(call.request.town, most * kHomesOfTown);
}
