// Measures how many requests per second the server answers over the network on one core and on four, and how long one
// takes:
//     server_bench [SECONDS]
#include "base/online/wire/string_compressor.h"
#include "server_fixture.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sched.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <thread>

using Clock = std::chrono::steady_clock;

static std::string ToHttpText(const Request& request) {
    std::string text = request.method + " /" + request.path;
    for (const auto& [name, value] : request.query)
        text += (text.find('?') == std::string::npos ? "?" : "&") + name + "=" + value;
    text += " HTTP/1.1\r\nHost: localhost\r\n";
    for (const auto& [name, value] : request.headers) text += name + ": " + value + "\r\n";
    return text + "Content-Length: " + std::to_string(request.body.size()) + "\r\n\r\n" + request.body;
}

static int Connect(int port) {
    const int connection = socket(AF_INET, SOCK_STREAM, 0), yes = 1;
    const sockaddr_in address{AF_INET, htons(uint16_t(port)), {htonl(INADDR_LOOPBACK)}, {}};
    setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    if (connect(connection, reinterpret_cast<const sockaddr*>(&address), sizeof address)) std::exit(1);
    return connection;
}

// Repeats the request until `isOver`. Returns the seconds that each took.
static std::vector<double> MeasureRequests(int port, const std::string& request, const std::atomic<bool>& isOver) {
    std::vector<double> seconds;
    int connection = Connect(port);
    while (!isOver) {
        const auto start = Clock::now();
        std::string reply;
        size_t whole = request.size();
        for (size_t sent = 0; sent < whole;)
            sent += size_t(std::max(write(connection, &request[sent], whole - sent), ssize_t(0)));
        for (whole = 1; reply.size() < whole;) {
            char part[65536];
            const ssize_t size = read(connection, part, sizeof part);
            if (size <= 0) std::exit(1);
            reply.append(part, size_t(size));
            const size_t head = reply.find("\r\n\r\n"), length = reply.find("Content-Length: ");
            whole = head == std::string::npos ? reply.size() + 1 : head + 4 + std::stoul(reply.substr(length + 16));
        }
        if (!reply.starts_with("HTTP/1.1 200")) std::fprintf(stderr, "%s\n", reply.c_str()), std::exit(1);
        seconds.push_back(std::chrono::duration<double>(Clock::now() - start).count());
        if (reply.find("Connection: close") == std::string::npos) continue;
        close(connection);
        connection = Connect(port);
    }
    close(connection);
    return seconds;
}

static void PinToCores(int first, int count) {
    cpu_set_t processors;
    CPU_ZERO(&processors);
    for (int i = first; i < first + count; i++) CPU_SET(i, &processors);
    sched_setaffinity(0, sizeof processors, &processors);
}

int main(int count, char** words) {
    const double seconds = count > 1 ? std::atof(words[1]) : 2;
    constexpr int kClients = 8;
    nlohmann::json profile;  // 60,000 characters, 30,000 compressed
    for (int i = 0; i < 4000; i++) profile["key" + std::to_string(i)] = i * 7919 % 1000003;
    const std::string packed = StringCompressor::CompressString(profile.dump());
    for (const int processors : {1, 4}) {
        const TemporaryFolder folder;
        PinToCores(0, processors);
        const ServerProcess server(folder.path);
        const int port = std::stoi(server.address.substr(server.address.rfind(':') + 1));
        PinToCores(4, 4);
        std::vector<TestPlayer> players(kClients);
        const std::pair<const char*, std::function<Request(const TestPlayer&)>> kinds[] = {
            {"events", [](const TestPlayer& player) { return player.MakeGetRequest("event/get"); }},
            {"player", [](const TestPlayer& player) { return player.MakeGetRequest("tournament/get-player-data"); }},
            {"board",
             [](const TestPlayer& player) {
                 return player.MakeGetRequest("tournament/get-ranking", {{"type", "0"}});
             }},
            {"season",
             [](const TestPlayer& player) {
                 return player.MakeGetRequest("tournament/get-ranking", {{"type", "1"}});
             }},
            {"load", [](const TestPlayer& player) { return player.MakeGetRequest("data/load"); }},
            {"save", [&](const TestPlayer& player) {
                 Request request = player.MakePostRequest("data/save", {}, packed);
                 request.headers.emplace_back("if-match",
                                              HashHelper::EntityTag(packed) + "," + HashHelper::EntityTag(""));
                 return request;
             }}};
        for (const auto& [name, make] : kinds) {
            std::atomic<bool> isOver = false;
            std::vector<std::vector<double>> times(kClients);
            const double used = server.CpuSeconds();
            {
                std::vector<std::jthread> clients;
                for (size_t i = 0; i < kClients; i++)
                    clients.emplace_back(
                        [&, i] { times[i] = MeasureRequests(port, ToHttpText(make(players[i])), isOver); });
                std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
                isOver = true;
            }
            std::vector<double> all;
            for (const auto& some : times) all.insert(all.end(), some.begin(), some.end());
            std::ranges::sort(all);
            if (all.empty()) return 1;
            const auto print = [&](const char* what, double value) {
                std::printf("%s_on_%d_%s %.2f\n", name, processors, what, value);
            };
            print("per_second", double(all.size()) / seconds);
            print("median_ms", all[all.size() / 2] * 1000);
            print("99th_ms", all[all.size() * 99 / 100] * 1000);
            print("processor_us", (server.CpuSeconds() - used) * 1e6 / double(all.size()));
        }
    }
}
