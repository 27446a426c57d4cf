#include "auth_token.h"

#include "base/online/wire/data_encryption.h"
#include "daily_quota.h"
#include "database.h"
#include "request_context.h"

#include <algorithm>

AuthToken::AuthToken(const std::string& secret) {
    const bool isHex = secret.find_first_not_of("0123456789abcdef") == std::string::npos;
    if (secret.size() != 64 || !isHex) throw Refusal(ServerError::INVALID_API_KEY, HttpStatus::FORBIDDEN);
    m_hash = HashHelper::HashSHA256(secret);
}

int64_t AuthToken::Find(DatabaseConnection& connection) const {
    return connection.Number("SELECT id FROM player WHERE secret = ?", m_hash);
}

int64_t AuthToken::FindOrMake(const RequestContext& call) const {
    constexpr int kMaxNewPlayers = 1000;  // per network and day; a whole town may share one address
    DailyQuota::Consume(call, "players",
                        call.database.Execute("INSERT OR IGNORE INTO player(secret) VALUES(?)", m_hash),
                        kMaxNewPlayers);
    return Find(call.database);
}
