#pragma once
#include "connection_pool.h"

#include <map>
#include <mutex>

// An HTTP server that slow or greedy clients cannot block: connections without a complete request occupy no thread, and
// their number is limited per network. Loopback is exempt, since a proxy there limits its clients itself.
class HttpServer : public httplib::Server {
public:
    HttpServer();
    void EnableTls(const std::string& certificate, const std::string& key);  // before Open
    int Open(const std::string& host, int port);                             // returns the port; 0 picks a free one

private:
    class CountedConnection;
    class Threads;
    bool process_and_close_socket(socket_t socket) override;
    void Serve(std::unique_ptr<ClientConnection> connection);
    void Drain();

    std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> m_certificate{nullptr, SSL_CTX_free};
    std::mutex m_countMutex;
    std::map<std::string, int> m_connectionCounts;  // by client network and by site
    std::atomic<bool> m_isClosing = false;
    ConnectionPool m_pool;
};
