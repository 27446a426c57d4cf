#include "client_network.h"
#include "http_server.h"
#include "services/server/game_server.h"

#include <signal.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

static Request FromNetwork(const httplib::Request& from) {
    Request request{from.method, from.path.substr(from.path.starts_with('/')), {}, {}, {}};
    for (const auto& [name, value] : from.params) request.query.emplace_back(name, value);
    for (const auto& [name, part] : from.files) request.query.emplace_back(name, part.content);
    for (const auto& header : from.headers) {
        auto& [name, value] = request.headers.emplace_back(header);
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    }
    if (request.query.empty()) request.body = from.body;
    // Only a proxy on this computer is trusted to name the client. Proxies append the address, so the last one counts.
    request.network = ClientNetwork(from.remote_addr);
    constexpr const char* kProxy = "X-Forwarded-For";
    if (const size_t lines = from.get_header_value_count(kProxy); request.network.empty() && lines > 0) {
        const std::string names = from.get_header_value(kProxy, lines - 1);
        request.network = ClientNetwork(names.substr(names.find_last_of(", ") + 1));
    }
    request.site = SiteNetwork(request.network);
    return request;
}

static sigset_t TerminationSignals() {
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGINT);
    sigaddset(&signals, SIGTERM);
    return signals;
}

static void Serve(HttpServer& http, GameServer& game, const std::string& host, int port, const std::string& protocol) {
    const auto answer = [&game](const httplib::Request& request, httplib::Response& response) {
        const Response reply = game.Handle(FromNetwork(request));
        response.status = reply.status;
        response.set_content(reply.body, "text/plain; charset=utf-8");
    };
    http.Get(".*", answer);
    http.Post(".*", answer);

    port = http.Open(host, port);
    const bool isAny = host == "0.0.0.0" || host == "::";
    std::cout << "Listening on " << protocol << "://" << (isAny || host == "127.0.0.1" ? "localhost" : host) << ":"
              << port << "/" << std::endl;

    std::thread([&http] {
        int signal;
        const sigset_t signals = TerminationSignals();
        sigwait(&signals, &signal);
        while (!http.is_running()) std::this_thread::yield();  // in case the signal came before the server started
        http.stop();
    }).detach();
    // The library stops listening when the system has no memory for another connection, so open the port again.
    while (!http.listen_after_bind()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        http.Open(host, port);
    }
}

static std::string Read(const std::string& path) {
    std::ifstream file(path);
    std::ostringstream text;
    if (!(text << file.rdbuf())) throw std::runtime_error(path + " cannot be read");
    return text.str();
}

// Returns the path of server.json, in a build folder or an installation.
static std::string FindSettings(const std::filesystem::path& program) {
    const auto folder = program.parent_path();
    for (const auto& file : {folder / "../content/server.json", folder / "../share/valdric_kest/server.json"})
        if (std::filesystem::exists(file)) return file.string();
    return "content/server.json";
}

int main(int count, char** words) try {
    std::map<std::string, std::string> options = {{"--host", "127.0.0.1"}, {"--port", "8080"},
                                                  {"--data", ""},          {"--settings", FindSettings(words[0])},
                                                  {"--certificate", ""},   {"--key", ""}};
    bool isUnderstood = count % 2 == 1;
    for (int i = 1; i + 1 < count; i += 2) {
        const auto option = options.find(words[i]);
        if (option == options.end()) isUnderstood = false;
        else option->second = words[i + 1];
    }
    if (!isUnderstood || options["--data"].empty()) {
        std::cerr << "valdric-server --data FOLDER [--host ADDRESS] [--port N] [--settings FILE] [--certificate FILE "
                     "--key FILE]\n";
        return 2;
    }
    const sigset_t signals = TerminationSignals();
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);  // blocked in all threads, since Serve waits for them with sigwait

    std::filesystem::create_directories(options["--data"]);
    GameServer game(Read(options["--settings"]), options["--data"] + "/server.db");
    const int port = std::stoi(options["--port"]);
    HttpServer http;
    const bool isSecured = !options["--certificate"].empty();
    if (isSecured) http.EnableTls(options["--certificate"], options["--key"]);
    Serve(http, game, options["--host"], port, isSecured ? "https" : "http");
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
