#pragma once
#include "client_connection.h"

#include <map>
#include <mutex>

// Connections that wait for their client, watched by epoll instead of threads. If there are too many, the pool closes
// the one that has waited longest; if they use too much memory, the one with the largest buffers.
class ConnectionPool {
public:
    ConnectionPool();
    ~ConnectionPool();
    ConnectionPool(const ConnectionPool&) = delete;

    void Add(std::unique_ptr<ClientConnection> connection);
    std::unique_ptr<ClientConnection> WaitForReady();  // for a second at most; null if none is ready
    void CloseIdle();
    void Close();  // wakes all threads in WaitForReady
    void Open();
    bool IsClosed() const { return m_isClosed; }

private:
    using Connections = std::map<uint64_t, std::unique_ptr<ClientConnection>>;  // by id, the longest waiting first
    std::unique_ptr<ClientConnection> Remove(Connections::iterator it);
    void CloseTimedOut();
    template<class Condition>
    void CloseIf(const Condition& condition);

    const int m_epoll, m_wakeup;
    const size_t m_limit;
    std::atomic<bool> m_isClosed = false;
    std::mutex m_mutex;
    Connections m_connections;
    uint64_t m_lastId = 0;
    size_t m_bytes = 0;
    ClientConnection::Clock::time_point m_lastCheck;
};
