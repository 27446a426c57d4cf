#include "http_server.h"

#include "client_network.h"

static constexpr int kThreads = 64;        // more than cores: requests block on disk writes
static constexpr int kMaxPerNetwork = 32;  // a game opens up to four, and several may share a router
static constexpr int kMaxPerSite = 512;

// The library passes accepted connections to enqueue, which adds them to the pool. The threads serve complete requests.
class HttpServer::Threads : public httplib::TaskQueue {
public:
    explicit Threads(HttpServer& server) : m_server(server) {
        m_server.m_pool.Open();
        const auto serve = [&server] {
            while (!server.m_pool.IsClosed())
                if (auto connection = server.m_pool.WaitForReady()) server.Serve(std::move(connection));
        };
        for (int i = 0; i < kThreads; i++) m_threads.emplace_back(serve);
    }
    void enqueue(std::function<void()> accept) override { accept(); }
    void shutdown() override {
        const bool isStopping = m_server.svr_sock_ == INVALID_SOCKET;  // stop() was called
        if (isStopping) m_server.Drain();
        m_server.m_pool.Close();
        m_threads.clear();  // waits for them
    }

private:
    HttpServer& m_server;
    std::vector<std::jthread> m_threads;
};

HttpServer::HttpServer() {
    new_task_queue = [this] { return new Threads(*this); };
    set_tcp_nodelay(true);
    // The library's default is SO_REUSEPORT, which lets a second server take half of the requests on the same port.
    set_socket_options([](socket_t socket) {
        constexpr int kYes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &kYes, sizeof kYes);
    });
}

void HttpServer::EnableTls(const std::string& certificate, const std::string& key) {
    m_certificate.reset(SSL_CTX_new(TLS_server_method()));
    SSL_CTX* const context = m_certificate.get();
    if (!context || !SSL_CTX_set_min_proto_version(context, TLS1_2_VERSION) ||
        SSL_CTX_use_certificate_chain_file(context, certificate.c_str()) != 1 ||
        SSL_CTX_use_PrivateKey_file(context, key.c_str(), SSL_FILETYPE_PEM) != 1)
        throw std::runtime_error("The certificate or its key cannot be used");
    SSL_CTX_set_mode(context,
                     SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER | SSL_MODE_RELEASE_BUFFERS);
}

int HttpServer::Open(const std::string& host, int port) {
    if (port == 0) port = bind_to_any_port(host);
    else if (!bind_to_port(host, port)) port = -1;
    if (port < 0) throw std::runtime_error("The port cannot be used");
    ::listen(svr_sock_, SOMAXCONN);  // the library's backlog of 5 would let one client block all others
    return port;
}

class HttpServer::CountedConnection final : public ClientConnection {
public:
    CountedConnection(HttpServer& server, socket_t socket)
        : ClientConnection(socket, server.m_certificate.get()), m_server(server) {
        int port;
        std::string address;
        get_remote_ip_and_port(address, port);
        m_network = ClientNetwork(address);
        m_site = SiteNetwork(m_network);
        const std::lock_guard lock(server.m_countMutex);
        const bool networkHasRoom = ++server.m_connectionCounts[m_network] <= kMaxPerNetwork || m_network.empty();
        const bool siteHasRoom = ++server.m_connectionCounts[m_site] <= kMaxPerSite || m_site.empty();
        // A client that has disconnected already has no address and would count as loopback.
        isAccepted = networkHasRoom && siteHasRoom && !address.empty();
    }
    ~CountedConnection() override {
        const std::lock_guard lock(m_server.m_countMutex);
        for (const std::string& network : {m_network, m_site})
            if (--m_server.m_connectionCounts[network] == 0) m_server.m_connectionCounts.erase(network);
    }
    bool isAccepted;

private:
    HttpServer& m_server;
    std::string m_network, m_site;
};

bool HttpServer::process_and_close_socket(socket_t socket) {
    auto connection = std::make_unique<CountedConnection>(*this, socket);
    if (connection->isAccepted) m_pool.Add(std::move(connection));
    return true;
}

// Waits until all requests that have begun to arrive are answered, for five seconds at most.
void HttpServer::Drain() {
    const auto end = ClientConnection::Clock::now() + std::chrono::seconds(5);
    const auto hasConnections = [this] {
        const std::lock_guard lock(m_countMutex);
        return !m_connectionCounts.empty();
    };
    m_isClosing = true;
    while (hasConnections() && ClientConnection::Clock::now() < end) {
        m_pool.CloseIdle();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
}

void HttpServer::Serve(std::unique_ptr<ClientConnection> connection) {
    connection->Advance();
    if (connection->HasRequest()) {
        bool isLast = false, isUnderstood = false;
        process_request(*connection, m_isClosing, isLast, [&](httplib::Request& request) {
            isUnderstood = true;
            request.headers.erase("Accept-Encoding");  // compressing a response can take the library a second
        });
        connection->EndRequest(isLast || !isUnderstood);
        connection->Advance();
    }
    if (!connection->IsDone(ClientConnection::Clock::now())) m_pool.Add(std::move(connection));
}
