#pragma once
#include "base/online/wire/client_credentials.h"
#include "base/online/wire/data_encryption.h"
#include "services/server/game_server.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <memory>

// The settings of the game, but with a season of a hundred years, which does not end while a test runs.
nlohmann::json TestSettings(int64_t seasonSeconds = int64_t(100) * 365 * 86400);

// The result that a game sends after a battle with this many points. The waves are those of the season's map.
nlohmann::json MakeCupResult(const nlohmann::json& settings, int season, int points);

class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    std::string path;
};

// A player with the game's keys, who makes valid requests.
class TestPlayer {
public:
    explicit TestPlayer(const nlohmann::json& settings = TestSettings());
    Request MakeGetRequest(const std::string& path, Fields query = {},
                           int64_t now = GameServer::SystemClock() / 1000) const;
    Request MakePostRequest(const std::string& path, Fields form = {}, const std::string& body = "",
                            int64_t now = GameServer::SystemClock() / 1000) const;
    Request MakeGiftRequest(const std::string& code, int64_t now = GameServer::SystemClock() / 1000) const;

    ClientCredentials credentials;
    std::string giftKey;
    DataEncryption encryption;
};

// valdric-server as a process of its own.
class ServerProcess {
public:
    // `maxFiles`: how many the system lets it open; 0: as many as this process
    explicit ServerProcess(const std::string& folder, std::vector<std::string> more = {}, unsigned maxFiles = 0);
    ~ServerProcess() { Stop(); }
    int Stop();                 // asks the server to stop, and returns its exit code
    void Kill();                // without a warning
    double CpuSeconds() const;  // used so far
    size_t ResidentKilobytes() const;
    int ProcessId() const { return m_processId; }

    std::string address;  // as the server has printed it

private:
    int m_processId = 0;
};

// Starts valdric-server by its name, as its owner would in the data folder. Returns why it refuses.
std::string GetStartError(const std::string& folder, const std::string& options);
