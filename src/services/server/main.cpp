#include "game_server.h"

#include <httplib.h>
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
    return request;
}

static sigset_t EndSignals() {
    sigset_t signals;
    sigemptyset(&signals), sigaddset(&signals, SIGINT), sigaddset(&signals, SIGTERM);
    return signals;
}

static void Serve(httplib::Server& http, const std::string& protocol, GameServer& game, int port) {
    const auto answer = [&game](const httplib::Request& request, httplib::Response& response) {
        const Response reply = game.Handle(FromNetwork(request));
        response.status = reply.status;
        response.set_content(reply.body, "text/plain; charset=utf-8");
    };
    // Bodies that hide how long they are would fill the memory. The game sends none.
    http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        if (!request.has_header("Transfer-Encoding") && !request.has_header("Content-Encoding"))
            return httplib::Server::HandlerResponse::Unhandled;
        response.status = 411;
        response.set_header("Connection", "close");
        return httplib::Server::HandlerResponse::Handled;
    });
    http.Get(".*", answer);
    http.Post(".*", answer);

    // A thread stays with a connection until it has been quiet for a while, so there are more of them than processors.
    constexpr int kThreads = 64, kQuietSeconds = 2, kRequests = 1000;
    constexpr size_t kLongest = 2 << 20;
    http.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    http.set_keep_alive_timeout(kQuietSeconds);
    http.set_keep_alive_max_count(kRequests);
    http.set_payload_max_length(kLongest);
    http.set_tcp_nodelay(true);

    const char* const host = "0.0.0.0";
    if (port == 0) port = http.bind_to_any_port(host);
    else if (!http.bind_to_port(host, port)) port = -1;
    if (port < 0) throw std::runtime_error("The port cannot be used");
    std::cout << "Listening on " << protocol << "://localhost:" << port << "/" << std::endl;

    std::thread([&http] {
        int signal;
        const sigset_t signals = EndSignals();
        sigwait(&signals, &signal);
        while (!http.is_running()) std::this_thread::yield();  // it came very early
        http.stop();
    }).detach();
    http.listen_after_bind();
}

static std::string Read(const std::string& path) {
    std::ifstream file(path);
    std::ostringstream text;
    if (!(text << file.rdbuf())) throw std::runtime_error(path + " cannot be read");
    return text.str();
}

// Where the game has them.
static std::string FindSettings(const std::filesystem::path& program) {
    const auto folder = program.parent_path();
    for (const auto& file : {folder / "../content/server.json", folder / "../share/valdric_kest/server.json"})
        if (std::filesystem::exists(file)) return file.string();
    return "content/server.json";
}

int main(int count, char** words) try {
    std::map<std::string, std::string> options = {{"--port", "8080"},
                                                  {"--data", ""},
                                                  {"--settings", FindSettings(words[0])},
                                                  {"--certificate", ""},
                                                  {"--key", ""}};
    bool isUnderstood = count % 2 == 1;
    for (int i = 1; i + 1 < count; i += 2) {
        const auto option = options.find(words[i]);
        if (option == options.end()) isUnderstood = false;
        else option->second = words[i + 1];
    }
    if (!isUnderstood || options["--data"].empty()) {
        std::cerr << "valdric-server --data FOLDER [--port N] [--settings FILE] [--certificate FILE --key FILE]\n";
        return 2;
    }
    const sigset_t signals = EndSignals();
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);  // in all threads: one of them waits for these

    std::filesystem::create_directories(options["--data"]);
    GameServer game(Read(options["--settings"]), options["--data"] + "/server.db");
    const int port = std::stoi(options["--port"]);
    if (options["--certificate"].empty()) {
        httplib::Server http;
        Serve(http, "http", game, port);
    } else {
        httplib::SSLServer https(options["--certificate"].c_str(), options["--key"].c_str());
        if (!https.is_valid()) throw std::runtime_error("The certificate or its key cannot be used");
        Serve(https, "https", game, port);
    }
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
