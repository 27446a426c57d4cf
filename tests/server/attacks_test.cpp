// Attacks the server by sending raw data to its port.
#include "server_fixture.h"
#include "services/server/database.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

// A connection from a chosen address. All addresses that begin with 127 belong to this computer.
class RawConnection {
public:
    explicit RawConnection(const ServerProcess& server, const char* from = "127.0.0.1", const char* to = "127.0.0.1",
                           int receiveBuffer = 1 << 16) {  // the receive buffer's size in bytes
        sockaddr_in own{AF_INET, 0, {inet_addr(from)}, {}}, other{AF_INET, 0, {inet_addr(to)}, {}};
        other.sin_port = htons(uint16_t(std::stoi(server.address.substr(server.address.rfind(':') + 1))));
        const timeval timeout{20, 0};
        setsockopt(m_socket, SOL_SOCKET, SO_RCVTIMEO, &timeout, sizeof timeout);
        setsockopt(m_socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
        bind(m_socket, reinterpret_cast<sockaddr*>(&own), sizeof own);
        connect(m_socket, reinterpret_cast<sockaddr*>(&other), sizeof other);
    }
    ~RawConnection() { close(m_socket); }
    RawConnection(const RawConnection&) = delete;

    bool Send(const std::string& text) const {
        for (size_t sent = 0; sent < text.size();) {
            const ssize_t count = send(m_socket, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
            if (count <= 0) return false;
            sent += size_t(count);
        }
        return true;
    }
    std::string ReceiveAll() const {  // until the server closes the connection
        std::string all, part(1 << 16, '\0');
        for (ssize_t count; (count = recv(m_socket, part.data(), part.size(), 0)) > 0;)
            all.append(part, 0, size_t(count));
        return all;
    }
    std::string ReceivePart() const {
        std::string part(1 << 16, '\0');
        part.resize(size_t(std::max<ssize_t>(recv(m_socket, part.data(), part.size(), 0), 0)));
        return part;
    }
    void EndSending() const { shutdown(m_socket, SHUT_WR); }
    void ResetOnClose() const {  // discards all data that is still on its way
        constexpr linger kAtOnce{1, 0};
        setsockopt(m_socket, SOL_SOCKET, SO_LINGER, &kAtOnce, sizeof kAtOnce);
    }

private:
    const int m_socket = socket(AF_INET, SOCK_STREAM, 0);
};

static const std::string kConfigRequest = "GET /config HTTP/1.1\r\nHost: here\r\nConnection: close\r\n";

static std::string HeaderLines(const Fields& headers) {
    std::string lines;
    for (const auto& [name, value] : headers) lines += name + ": " + value + "\r\n";
    return lines;
}
static std::string MakeCrashReport(const TestPlayer& player, const std::string& more = "") {
    return "POST /data/exception/log HTTP/1.1\r\n" + more + HeaderLines(player.credentials.MakePlayerHeaders()) +
           "Content-Length: 8\r\n\r\nIt broke";
}

// From so many addresses that the server accepts all. `before` is the number of earlier connections.
static std::vector<std::unique_ptr<RawConnection>> ConnectMany(const ServerProcess& server, int count,
                                                               const std::string& request, int before = 0) {
    constexpr int kOfEach = 30, kAddresses = 200;
    std::vector<std::unique_ptr<RawConnection>> clients;
    for (int i = before; i < before + count; i++) {
        const int address = i / kOfEach;
        const std::string from =
            "127." + std::to_string(1 + address / kAddresses) + ".1." + std::to_string(1 + address % kAddresses);
        clients.push_back(std::make_unique<RawConnection>(server, from.c_str()));
        clients.back()->Send(request);
    }
    return clients;
}

class Attack : public testing::Test {
protected:
    // After each attack the server must still answer others.
    void TearDown() override {
        const RawConnection client(server);
        client.Send(kConfigRequest + "\r\n");
        EXPECT_TRUE(client.ReceiveAll().starts_with("HTTP/1.1 200"));
        EXPECT_EQ(server.Stop(), 0);
    }
    const TemporaryFolder folder;
    ServerProcess server{folder.path};
};

TEST_F(Attack, TheServerListensOnlyOnItsAddress) {
    const auto answers = [](const ServerProcess& target, const char* at) {
        const RawConnection client(target, "127.0.0.1", at);
        return client.Send(kConfigRequest + "\r\n") && client.ReceiveAll().starts_with("HTTP/1.1 200");
    };
    EXPECT_TRUE(answers(server, "127.0.0.1"));
    EXPECT_FALSE(answers(server, "127.0.0.2")) << "the default is 127.0.0.1 alone";
    const TemporaryFolder place;
    const ServerProcess otherServer(place.path, {"--host", "127.0.0.2"});
    EXPECT_TRUE(answers(otherServer, "127.0.0.2"));
    EXPECT_FALSE(answers(otherServer, "127.0.0.1"));
}

TEST_F(Attack, APortCanBeUsedOnlyOnce) {
    const std::string port = server.address.substr(server.address.rfind(':') + 1);
    const TemporaryFolder place;
    EXPECT_THROW(ServerProcess(place.path, {"--port", port.substr(0, port.size() - 1)}), std::runtime_error);
}

// Accepting a connection fails while the system has no file for it. The client must be answered later.
TEST_F(Attack, TheServerSurvivesALackOfFiles) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizer needs files, too, and reports false alarms without";
#endif
    rlimit files{};
    prlimit(server.ProcessId(), RLIMIT_NOFILE, nullptr, &files);
    const rlimit none{1, files.rlim_max};
    prlimit(server.ProcessId(), RLIMIT_NOFILE, &none, nullptr);
    const RawConnection client(server);
    client.Send(kConfigRequest + "\r\n");
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    prlimit(server.ProcessId(), RLIMIT_NOFILE, &files, nullptr);
    EXPECT_TRUE(client.ReceiveAll().starts_with("HTTP/1.1 200"));
}

TEST(FewFiles, AreEnoughForRightAnswers) {
    const TemporaryFolder folder;
    const ServerProcess server(folder.path, {}, 256);
    const TestPlayer player;
    const std::string request = "GET /tournament/get-ranking?type=1 HTTP/1.1\r\nConnection: close\r\n" +
                                HeaderLines(player.MakeGetRequest("").headers) + "\r\n";
    for (const auto& client : ConnectMany(server, 120, request))
        ASSERT_TRUE(client->ReceiveAll().starts_with("HTTP/1.1 200"));
}

// At the lowest limit, connections and the database share the files. The server may close connections, but those that
// it answers must get the right answer.
TEST(FewFiles, AreLeftForTheDatabase) {
    const TestPlayer player;
    const std::string request = "GET /tournament/get-ranking?type=1 HTTP/1.1\r\nConnection: close\r\n" +
                                HeaderLines(player.MakeGetRequest("").headers) + "\r\n";
    for (int round = 0; round < 10; round++) {
        const TemporaryFolder folder;
        const ServerProcess server(folder.path, {}, 128);  // has no open database connections yet
        const auto clients = ConnectMany(server, 200, "");
        for (const auto& client : clients) client->Send(request);
        int answers = 0;
        for (const auto& client : clients) {
            const std::string response = client->ReceiveAll();
            answers += !response.empty();
            ASSERT_TRUE(response.empty() || response.starts_with("HTTP/1.1 200")) << response;
        }
        EXPECT_GE(answers, 64);
    }
}

TEST_F(Attack, LongLinesAreRefused) {
    for (const std::string& begin : {std::string(), kConfigRequest, kConfigRequest + "Name: "}) {
        const RawConnection attacker(server);
        bool isOpen = attacker.Send(begin);
        const std::string line(1 << 16, 'x');
        constexpr int kMost = 1000;
        int sent = 0;
        for (; isOpen && sent < kMost; sent++) isOpen = attacker.Send(line);
        EXPECT_LT(sent, kMost) << begin;
    }
    const RawConnection attacker(server);
    std::string headers;
    for (int i = 0; i < 100000; i++) headers += "a:b\r\n";
    attacker.Send(kConfigRequest + headers + "\r\n");
    EXPECT_FALSE(attacker.ReceiveAll().starts_with("HTTP/1.1 200"));
}

// A proxy sends the requests of many clients through one connection.
TEST_F(Attack, RequestSmugglingIsRefused) {
    std::string hidden;
    for (int i = 0; i < 200; i++) hidden += kConfigRequest + "\r\n";
    const std::string length = "Content-Length: " + std::to_string(hidden.size()) + "\r\n";
    for (const std::string& headers :
         {"GET /config HTTP/1.1\r\n" + length, "HEAD /config HTTP/1.1\r\n" + length,
          "POST /config HTTP/1.1\r\nContent-Length: 0\r\n" + length,
          std::string("POST /config HTTP/1.1\r\nTransfer-Encoding: chunked\r\n"),
          "POST /config HTTP/1.1\r\nContent-Type: multipart/form-data; boundary=x\r\n" + length,
          std::string("GET /config\r\n")}) {
        const RawConnection attacker(server);
        attacker.Send(headers + "\r\n" + hidden);
        const std::string response = attacker.ReceiveAll();
        EXPECT_EQ(response.find("HTTP/1.1 200"), std::string::npos) << headers;
        EXPECT_EQ(response.find("HTTP/1.1 "), response.rfind("HTTP/1.1 ")) << headers;
    }
}

TEST_F(Attack, OneAddressCannotUseAllConnections) {
    std::vector<std::unique_ptr<RawConnection>> connections;
    for (int i = 0; i < 200; i++) {
        connections.push_back(std::make_unique<RawConnection>(server, "127.0.0.2"));
        connections.back()->Send("GET /con");
    }
    const auto start = std::chrono::steady_clock::now();
    const RawConnection other(server, "127.0.0.3");
    other.Send(kConfigRequest + "\r\n");
    EXPECT_TRUE(other.ReceiveAll().starts_with("HTTP/1.1 200"));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
}

// Clients that send nothing, too little, or nothing more must not occupy the server's threads.
TEST_F(Attack, SilentClientsDoNotBlockOthers) {
    constexpr int kAddresses = 40, kOfEach = 16;
    const std::string begins[] = {"", "GET /con", "POST /config HTTP/1.1\r\nContent-Length: 9000\r\n\r\nx",
                                  "GET /config HTTP/1.1\r\nHost: here\r\n\r\n"};
    std::vector<std::unique_ptr<RawConnection>> connections;
    for (int i = 0; i < kAddresses * kOfEach; i++) {
        connections.push_back(
            std::make_unique<RawConnection>(server, ("127.0.0." + std::to_string(2 + i % kAddresses)).c_str()));
        connections.back()->Send(begins[i / kAddresses % 4]);
    }
    const auto start = std::chrono::steady_clock::now();
    const RawConnection other(server, "127.0.0.99");
    other.Send(kConfigRequest + "\r\n");
    EXPECT_TRUE(other.ReceiveAll().starts_with("HTTP/1.1 200"));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
}

// A byte now and then must not keep a connection.
TEST_F(Attack, ARequestHasFifteenSeconds) {
    const RawConnection attacker(server);
    bool isOpen = attacker.Send("POST /config HTTP/1.1\r\n");
    const auto start = std::chrono::steady_clock::now();
    const auto seconds = [&] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    const auto sendSlowly = [&](const std::string& text, double until) {
        for (; isOpen && seconds() < until; isOpen = attacker.Send(text))
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
    };
    sendSlowly("a: b\r\n", 5);
    attacker.Send("Content-Length: 9000\r\n\r\n");
    sendSlowly("x", 25);
    EXPECT_NEAR(seconds(), 15, 3);
}

// Uptime monitors send such requests.
TEST_F(Attack, HeadIsAnsweredLikeGetButWithoutABody) {
    for (const std::string path : {"config", "missing"}) {
        const auto ask = [&](const std::string& method) {
            const RawConnection client(server);
            client.Send(method + " /" + path + " HTTP/1.1\r\nConnection: close\r\n\r\n");
            return client.ReceiveAll();
        };
        const std::string whole = ask("GET");
        EXPECT_EQ(ask("HEAD"), whole.substr(0, whole.find("\r\n\r\n") + 4));
    }
}

TEST_F(Attack, IdleConnectionsCloseAfterFiveSeconds) {
    const RawConnection client(server);
    const auto start = std::chrono::steady_clock::now();
    client.Send("GET /config HTTP/1.1\r\nHost: here\r\n\r\n");
    EXPECT_TRUE(client.ReceiveAll().starts_with("HTTP/1.1 200"));
    EXPECT_NEAR(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), 5, 2);
}

// The server may have closed an idle connection just as a request came. HTTP libraries repeat the request then, but not
// after an error.
TEST_F(Attack, PartsOfRequestsGetNoResponse) {
    for (const char* part : {"GET /con", "POST /config HTTP/1.1\r\nContent-Length: 9\r\n\r\nx"}) {
        const RawConnection client(server);
        client.Send(part);
        client.EndSending();
        EXPECT_EQ(client.ReceiveAll(), "") << part;
    }
}

TEST_F(Attack, TheLongestInactiveClientMakesRoom) {
    constexpr int kMost = 4000, kMore = 100;
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    if (files.rlim_max < 2 * kMost) GTEST_SKIP() << "this system does not allow so many connections";
    const auto start = std::chrono::steady_clock::now();
    const auto seconds = [start] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    // The server answers the first clients one by one. So their order is certain, however busy the computer is.
    const auto first = ConnectMany(server, 2 * kMore, "");
    for (const auto& client : first) {
        client->Send("GET /missing HTTP/1.1\r\n\r\nGET /con");
        ASSERT_TRUE(client->ReceivePart().starts_with("HTTP/1.1 404"));
    }
    const auto others = ConnectMany(server, kMost - kMore, "GET /con", 2 * kMore);
    if (seconds() > 5) GTEST_SKIP() << "this computer is too busy";  // the first clients would soon be too late anyway
    EXPECT_EQ(first.front()->ReceiveAll(), "");
    EXPECT_LT(seconds(), 15) << "the time that each client has, even if there is room";
    first.back()->Send("fig HTTP/1.1\r\nConnection: close\r\n\r\n");
    EXPECT_TRUE(first.back()->ReceiveAll().starts_with("HTTP/1.1 200"));
}

TEST_F(Attack, LargeRequestsCannotFillTheMemory) {
    const auto start = std::chrono::steady_clock::now();
    const std::string begin = "POST /config HTTP/1.1\r\nContent-Length: ";
    const RawConnection largest(server);  // has to go first, whichever request the server reads first
    largest.Send(begin + "260000\r\n\r\n");
    const auto others = ConnectMany(server, 400, begin + "250000\r\n\r\n");
    EXPECT_EQ(largest.ReceiveAll(), "");
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

// After a reset the address of a connection cannot be read any more. Its requests must still count for that address.
TEST_F(Attack, ResetConnectionsStillCountForTheirAddress) {
    const TestPlayer player;
    for (int i = 0; i < 400; i++) {
        const RawConnection client(server, "127.0.0.2");
        client.Send(MakeCrashReport(player));
        client.ResetOnClose();
    }
    const RawConnection last(server);
    last.Send(kConfigRequest + "\r\n");
    last.ReceiveAll();
    EXPECT_LE(DatabaseConnection(folder.path + "/server.db").Number("SELECT COUNT(*) FROM failure"), 100);
}

// The system buffers what the client does not read. Until it is read, the connection counts against the limit.
TEST_F(Attack, UnreadResponsesStillCountAsConnections) {
    const TestPlayer player;
    const std::string ranking = "GET /tournament/get-ranking?type=1 HTTP/1.1\r\nConnection: close\r\n" +
                                HeaderLines(player.MakeGetRequest("").headers) + "\r\n";
    std::vector<std::unique_ptr<RawConnection>> connections;
    for (int i = 0; i < 32; i++) {
        connections.push_back(std::make_unique<RawConnection>(server, "127.0.0.2", "127.0.0.1", 1));
        connections.back()->Send(ranking);
        if (i % 2) connections.back()->EndSending();
    }
    std::this_thread::sleep_for(std::chrono::seconds(1));
    const RawConnection next(server, "127.0.0.2");
    next.Send(kConfigRequest + "\r\n");
    EXPECT_EQ(next.ReceiveAll(), "");
    for (const int slow : {0, 1})
        EXPECT_TRUE(connections[size_t(slow)]->ReceiveAll().ends_with("]")) << "a slow client gets the whole response";
}

TEST(Stop, FinishesRunningRequests) {
    const TemporaryFolder folder;
    ServerProcess server(folder.path);
    const TestPlayer player;
    const std::string report = MakeCrashReport(player, "Connection: close\r\n");
    const RawConnection silent(server), speaks(server), listens(server, "127.0.0.1", "127.0.0.1", 1);
    speaks.Send(report.substr(0, report.size() - 3));
    listens.Send("GET /tournament/get-ranking?type=1 HTTP/1.1\r\nConnection: close\r\n" +
                 HeaderLines(player.MakeGetRequest("").headers) + "\r\n");
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    const auto start = std::chrono::steady_clock::now();
    int code = -1;
    {
        const std::jthread stop([&] { code = server.Stop(); });
        std::this_thread::sleep_for(std::chrono::milliseconds(500));
        speaks.Send(report.substr(report.size() - 3));
        EXPECT_TRUE(speaks.ReceiveAll().starts_with("HTTP/1.1 200"));
        EXPECT_TRUE(listens.ReceiveAll().ends_with("]"));
    }
    EXPECT_EQ(code, 0);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(4))
        << "a silent client must not delay the end";
}

// Some HTTP libraries need minutes for such lines, compress slowly, or send each requested range.
TEST_F(Attack, HostileRequestsCostLittle) {
    std::string ranges = "Range: bytes=0-", part = "Content-Disposition: form-data; name=\"";
    for (int i = 0; i < 2000; i++) ranges += ",0-";
    while (part.size() < 8000) part += "\";filename=\"\";filename*=a";
    std::string parts = "\r\n--x\r\n" + part + " x\r\n\r\nv", fields;
    while (parts.size() < 250000) parts += "\r\n--x";
    while (fields.size() < 250000) fields += "a&";
    const auto makeForm = [](const std::string& type, const std::string& form) {
        return "POST /config HTTP/1.1\r\nConnection: close\r\nContent-Type: " + type +
               "\r\nContent-Length: " + std::to_string(form.size()) + "\r\n\r\n" + form;
    };
    const double before = server.CpuSeconds();
    for (const std::string& request :
         {"GET /" + std::string(8000, 'x') + " HTTP/1.1\r\nConnection: close\r\n\r\n",
          kConfigRequest + ranges + "\r\n\r\n", kConfigRequest + "Range: bytes=" + std::string(8000, '1') + "-\r\n\r\n",
          kConfigRequest + "Accept-Encoding: gzip, br\r\n\r\n", makeForm("multipart/form-data; boundary=x", parts),
          makeForm("application/x-www-form-urlencoded", fields)}) {
        const RawConnection attacker(server);
        attacker.Send(request);
        const std::string response = attacker.ReceiveAll();
        EXPECT_TRUE(response.starts_with("HTTP/1.1 "));
        EXPECT_LT(response.size(), 1000u);
        EXPECT_EQ(response.find("Content-Encoding"), std::string::npos);
    }
    EXPECT_LT(server.CpuSeconds() - before, 0.5);
}

TEST_F(Attack, OnlyAProxyMayNameTheClientsAddress) {
    const TestPlayer player;
    const auto countRefused = [&](const char* from, const std::string& more) {
        std::string reports;
        for (int i = 0; i < 101; i++)
            reports += MakeCrashReport(player, i == 100 ? more + "Connection: close\r\n" : more);
        const RawConnection client(server, from);
        client.Send(reports);
        const std::string response = client.ReceiveAll();
        int count = 0;
        for (size_t at = 0; (at = response.find("HTTP/1.1 429", at)) != std::string::npos; at++) count++;
        return count;
    };
    EXPECT_EQ(countRefused("127.0.0.1", ""), 0) << "a proxy may send the requests of many clients";
    EXPECT_EQ(countRefused("127.0.0.2", ""), 1);
    EXPECT_EQ(countRefused("127.0.0.2", "X-Forwarded-For: 192.0.2.1\r\n"), 101) << "the limit is used up";
    EXPECT_EQ(countRefused("127.0.0.1", "X-Forwarded-For: 192.0.2.1, 127.0.0.2\r\n"), 101);
    EXPECT_EQ(countRefused("127.0.0.1", "X-Forwarded-For: 127.0.0.2:5555\r\n"), 101) << "some add the port";
    EXPECT_EQ(countRefused("127.0.0.1", "X-Forwarded-For: 127.0.0.2\r\nX-Forwarded-For: 2001:db8::1:2\r\n"), 1);
    EXPECT_EQ(countRefused("127.0.0.1", "X-Forwarded-For: [2001:db8::9:9:9:9]:5555\r\n"), 101) << "the same network";
    EXPECT_EQ(countRefused("127.0.0.1", "X-Forwarded-For: 2001:db8:0:1::1\r\n"), 1);

    const auto countRefusedFrom = [&](int network) {
        return countRefused("127.0.0.1", "X-Forwarded-For: 2001:db8:7:" + std::to_string(network) + "::1\r\n");
    };
    for (int network = 0; network < 16; network++) EXPECT_EQ(countRefusedFrom(network), 1);
    EXPECT_EQ(countRefusedFrom(16), 101) << "the limit of the whole site";
}
