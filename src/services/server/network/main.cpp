#include "from_network.h"
#include "http_server.h"
#include "services/server/database.h"
#include "services/server/game_server.h"
#include "web_page.h"

#include <sys/resource.h>

#include <nlohmann/json.hpp>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <limits>
#include <map>
#include <sstream>

static std::string Read(const std::string& path) {
    std::ifstream file(path);
    std::ostringstream text;
    if (!(text << file.rdbuf())) throw std::runtime_error(path + " cannot be read");
    return text.str();
}

// Returns the path of a content file, in a build folder or an installation.
static std::string FindContent(const std::string& name) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    for (const auto& content : {folder / "../content", folder / "../share/valdric_kest"})
        if (std::filesystem::exists(content / name)) return (content / name).string();
    return "content/" + name;
}

// Names settings that change nothing, since they are misspelt. Sections such as "remote" may have names of their own.
static void NameUnknown(const nlohmann::json& own, const nlohmann::json& settings, const std::string& file) {
    for (const auto& [name, value] : own.items())
        if (!settings.contains(name)) std::cerr << file << ": the server has no setting " << name << std::endl;
        else if (name == "config" || name == "version") NameUnknown(value, settings[name], file);
}

// The owner's file names only what differs from the game's settings, so that an update can change everything else.
static std::unique_ptr<GameServer> OpenServer(const std::string& ownSettings, const std::string& database) {
    std::string file = FindContent("server.json");
    try {
        nlohmann::json settings;
        if (ownSettings.empty() || std::filesystem::exists(file)) settings = nlohmann::json::parse(Read(file));
        if (!ownSettings.empty()) {
            const auto own = nlohmann::json::parse(Read(file = ownSettings));
            if (!settings.is_null()) NameUnknown(own, settings, file);
            settings.merge_patch(own);
        }
        return std::make_unique<GameServer>(settings.dump(), database);
    } catch (const nlohmann::json::exception& error) {
        throw std::runtime_error(file + ": " + error.what());
    }
}

// Returns how many files the process may open, after raising the limit as far as the system allows.
static size_t RaiseFileLimit() {
    constexpr rlim_t kMin = 128;  // for the database, eight threads and 64 connections
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    if (files.rlim_cur < kMin)
        throw std::runtime_error("The server needs to open " + std::to_string(kMin) +
                                 " files at once, but this system allows it only " + std::to_string(files.rlim_cur) +
                                 " (ulimit -n)");
    return files.rlim_cur;
}

int main(int count, char** words) try {
    std::map<std::string, std::string> options = {{"--host", "127.0.0.1"}, {"--port", "8080"},    {"--data", ""},
                                                  {"--settings", ""},      {"--certificate", ""}, {"--key", ""}};
    bool isUnderstood = count % 2 == 1;
    for (int i = 1; i + 1 < count; i += 2) {
        const auto option = options.find(words[i]);
        if (option == options.end()) isUnderstood = false;
        else option->second = words[i + 1];
    }
    if (options["--certificate"].empty() != options["--key"].empty()) isUnderstood = false;
    if (std::strtoul(options["--port"].c_str(), nullptr, 10) > std::numeric_limits<uint16_t>::max())
        isUnderstood = false;
    if (!isUnderstood || options["--data"].empty()) {
        std::cerr << "valdric-server --data FOLDER [--host ADDRESS] [--port N] [--settings FILE] [--certificate FILE "
                     "--key FILE]\n";
        return 2;
    }
    std::signal(SIGPIPE, SIG_IGN);  // OpenSSL writes to closed sockets, and the reader of the log may end first
    const size_t maxFiles = RaiseFileLimit();
    std::filesystem::create_directories(options["--data"]);
    const std::string database = options["--data"] + "/server.db";
    if (!Database::IsIntact(database))
        throw std::runtime_error(database +
                                 " is damaged. Move it away, together with server.db-wal and server.db-shm, "
                                 "and put a copy in its place");
    const auto game = OpenServer(options["--settings"], database);
    const std::string html = FindContent("server.html");  // players can play without it
    const WebPage page(std::filesystem::exists(html) ? Read(html) : "", !options["--certificate"].empty());
    ServeHttp({options["--host"], options["--port"], options["--certificate"], options["--key"], maxFiles},
              [&](Request received) {
                  const Request request = FromNetwork(std::move(received));
                  return page.IsAskedFor(request) ? page.Answer(request) : game->Handle(request);
              });
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
