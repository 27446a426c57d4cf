#pragma once
#include "base/online/wire/data_encryption.h"
#include "base/online/wire/request.h"
#include "routes.h"

#include <memory>

class Database;

// The game's server: time, live events, the cup, comments, copies of profiles and gift codes. It contains no network
// code: the game can embed it, or reach it through HttpServer. Thread-safe.
class GameServer {
public:
    using Clock = std::function<int64_t()>;  // milliseconds since 1970, UTC
    static int64_t SystemClock();

    // `settings` is a JSON document, `file` the database. Throws if one of them is invalid.
    GameServer(const std::string& settings, const std::string& file, Clock clock = SystemClock);
    ~GameServer();
    Response Handle(const Request& request) noexcept;

private:
    GameServer(const nlohmann::json& settings, const std::string& file, Clock clock);
    std::string Answer(const Request& request);
    static std::string AnswerOnce(const RequestContext& call, const Route& route);
    void CheckClient(const Request& request, int64_t now) const;
    int64_t GetPlayerId(const Request& request, int64_t now);
    template<class Work>
    auto Write(const Request& request, int64_t player, int64_t now, const Work& work);

    const Clock m_clock;
    const std::string m_clientKey, m_passphrase;
    const int m_apiVersion;
    const DataEncryption m_encryption;
    Routes m_routes;
    const std::unique_ptr<Database> m_database;
};
