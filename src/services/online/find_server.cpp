#include "base/boot_time.h"
#include "base/build_settings.h"
#include "base/content_check.h"
#include "base/game_clock.h"
#include "base/launch_options.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/server_backup_client.h"
#include "base/option.h"
#include "curl_transport.h"
#include "design/table.h"
#include "direct_transport.h"
#include "services/server/database.h"
#include "services/server/game_server.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>
#include <sstream>

// Chooses the game's server: the address from the command line or the settings, or else the embedded server.

static std::string s_address;
static const Option server("--server", "URL", "the game's server, such as https://example.org/", [](std::string url) {
    if (!url.starts_with("http://") && !url.starts_with("https://")) return false;
    s_address = std::move(url);
    return true;
});

// Returns the path of the embedded server's database. Renames a damaged file, so that the server creates a new one:
// without the server's time and events, much of the game is locked.
static std::string DatabaseFile() {
    const std::string file = LaunchOptions::Get().DataFolder() + "server.db";
    if (Database::IsIntact(file)) return file;
    Log::Error("[Server] " + file + " is damaged and was put aside");
    for (const char* part : {"", "-wal", "-shm"}) {
        std::error_code missing;
        std::filesystem::rename(file + part, file + ".damaged" + part, missing);
    }
    return file;
}

static std::string SettingsFile() {
    return std::filesystem::path(Table::folder + "/../server.json").lexically_normal().string();
}
static std::string ReadSettings() {
    std::ostringstream settings;
    settings << std::ifstream(SettingsFile()).rdbuf();
    return settings.str();
}

static const ContentCheck check("server", [](ContentCheck::Faults& faults) {
    const std::string settings = ReadSettings();
    try {
        GameServer(settings, ":memory:");
        const auto version = nlohmann::json::parse(settings).at("version");
        if (version.at("lowest") > version.at("newest") || version.at("newest") > GameClient::Endpoint().versionCode)
            faults.Add(ContentCheck::FindLocation(SettingsFile(), "\"newest\""),
                       "newest: expected at least lowest, and at most the versionCode of this game");
    } catch (const nlohmann::json::parse_error& error) {
        const auto end = settings.begin() + ptrdiff_t(std::min(error.byte, settings.size()));
        faults.Add(SettingsFile() + ":" + std::to_string(1 + std::count(settings.begin(), end, '\n')), error.what());
    } catch (const std::exception& error) {
        faults.Add(SettingsFile(), error.what());
    }
});

static std::optional<GameClient::Endpoint> FindServer() {
    constexpr int kFastestScript = 10000;  // battle seconds per real second
    const std::string settings = ReadSettings();
    try {
        auto document = nlohmann::json::parse(settings);
        // Scripted battles run much faster than real time, which the server would refuse.
        if (LaunchOptions::Get().fast) document.at("cupRuns").at("fastest") = kFastestScript;
        const auto& keys = document.at("keys");
        GameClient::Endpoint endpoint{.transport = nullptr,
                                      .clientKey = keys.at("client"),
                                      .passphrase = keys.at("passphrase"),
                                      .password = keys.at("password"),
                                      .salt = keys.at("salt"),
                                      .giftCodeKey = keys.at("giftCode"),
                                      .apiVersion = document.at("version").at("api")};
        if (s_address.empty()) s_address = BuildSettings::Instance().serverUrl;
        endpoint.isEmbedded = s_address.empty();
        if (!s_address.empty() && !s_address.ends_with('/')) s_address += '/';
        if (endpoint.isEmbedded) {
            // The embedded server counts from boot time, as the game's own clock does. So both stay equal when the
            // device's clock is changed.
            const auto clock = [boot = GameClock::DeviceNow() - SinceBoot()] {
                return GameClock::ToMilliseconds(boot + SinceBoot());
            };
            endpoint.transport =
                std::make_unique<DirectTransport>(std::make_shared<GameServer>(document.dump(), DatabaseFile(), clock));
        } else {
            endpoint.transport = std::make_unique<CurlTransport>(s_address);
            endpoint.host = CurlTransport::HostOf(s_address);
            endpoint.url = s_address;
        }
        if (!BackupClient::Instance().IsSignedIn()) BackupClient::SetInstance(std::make_unique<ServerBackupClient>());
        return endpoint;
    } catch (const std::exception& error) {
        Log::Error(std::string("[Server] The game stays offline: ") + error.what());
        return {};
    }
}
static const bool isRegistered = (GameClient::makeEndpoint = FindServer, true);
