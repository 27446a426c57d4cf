#pragma once
#include "base/online/wire/caller.h"
#include "base/online/wire/data_encryption.h"
#include "services/server/game_server.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <memory>

// The settings that ship. A season of a hundred years does not end while a test runs by the real clock.
nlohmann::json TestSettings(int64_t seasonSeconds = int64_t(100) * 365 * 86400);

// What a game tells of a battle that brought so many points. The waves are those of the season's map.
nlohmann::json CupRun(const nlohmann::json& settings, int season, int points);

class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    std::string path;
};

// A player with the game's own keys.
class Player {
public:
    explicit Player(const nlohmann::json& settings = TestSettings());
    Request Get(const std::string& path, Fields query = {}, int64_t now = GameServer::SystemClock() / 1000) const;
    Request Post(const std::string& path, Fields form = {}, const std::string& body = "",
                 int64_t now = GameServer::SystemClock() / 1000) const;
    Request ClaimGift(const std::string& code, int64_t now = GameServer::SystemClock() / 1000) const;

    Caller caller;
    std::string giftKey;
    DataEncryption encryption;
};

// valdric-server as a program of its own.
class ServerProcess {
public:
    explicit ServerProcess(const std::string& folder, std::vector<std::string> more = {});
    ~ServerProcess() { End(); }
    int End();                        // asks it to stop; its exit code
    void Kill();                      // it learns nothing of it
    double ProcessorSeconds() const;  // that it has used so far
    int Number() const { return m_process; }

    std::string address;  // as it says itself

private:
    int m_process = 0;
};
