#include "daily_share.h"

#include "database.h"
#include "routes.h"

void DailyShare::Take(const Call& call, const std::string& what, int64_t amount, int64_t most) {
    const std::string& home = call.request.home;
    if (home.empty() || amount <= 0) return;
    const int64_t today = call.now / kDaySeconds;
    call.data.Do("DELETE FROM share WHERE day < ?", today);
    call.data.Do("INSERT INTO share VALUES(?, ?, ?, ?) ON CONFLICT DO UPDATE SET taken = taken + excluded.taken", today,
                 home, what, amount);
    if (call.data.Number("SELECT taken FROM share WHERE day = ? AND home = ? AND what = ?", today, home, what) > most)
        throw Refusal(ServerMessage::FEATURE_IS_BLOCKED, 429);
}
