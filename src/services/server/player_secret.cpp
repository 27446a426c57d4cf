#include "player_secret.h"

#include "base/online/wire/data_encryption.h"
#include "call.h"
#include "daily_share.h"
#include "database.h"

#include <algorithm>

PlayerSecret::PlayerSecret(const std::string& secret) {
    const bool isHex = secret.find_first_not_of("0123456789abcdef") == std::string::npos;
    if (secret.size() != 64 || !isHex) throw Refusal(ServerMessage::INVALID_API_KEY, 403);
    m_hash = HashHelper::HashSHA256(secret);
}

int64_t PlayerSecret::Find(Connection& data) const {
    return data.Number("SELECT id FROM player WHERE secret = ?", m_hash);
}

int64_t PlayerSecret::FindOrMake(const Call& call) const {
    constexpr int kMostNew = 1000;  // a town may share one address
    DailyShare::Take(call, "players", call.data.Do("INSERT OR IGNORE INTO player(secret) VALUES(?)", m_hash), kMostNew);
    return Find(call.data);
}
