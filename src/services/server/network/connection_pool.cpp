#include "connection_pool.h"

#include <sys/epoll.h>
#include <sys/eventfd.h>
#include <sys/resource.h>

#include <algorithm>

using namespace std::chrono_literals;

static constexpr rlim_t kMaxConnections = 4000;
static constexpr size_t kMaxBytes = 1 << 26;  // of all buffers together

// Returns how many connections fit: half of the files that the process may open, since the database needs some.
static rlim_t RaiseFileLimit() {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    return std::min(kMaxConnections, files.rlim_cur / 2);
}

ConnectionPool::ConnectionPool()
    : m_epoll(epoll_create1(EPOLL_CLOEXEC)),
      m_wakeup(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)),
      m_limit(RaiseFileLimit()) {
    epoll_event event{EPOLLIN, {}};
    if (epoll_ctl(m_epoll, EPOLL_CTL_ADD, m_wakeup, &event) != 0)
        throw std::runtime_error("The connection pool cannot start");
}
ConnectionPool::~ConnectionPool() {
    close(m_epoll);
    close(m_wakeup);
}

void ConnectionPool::Add(std::unique_ptr<ClientConnection> connection) {
    const std::lock_guard lock(m_mutex);
    const uint32_t events = connection->WantedEvents();
    epoll_event event{events | EPOLLONESHOT, {}};
    event.data.u64 = ++m_lastId;
    const int socket = connection->socket();
    m_bytes += connection->CountBytes();
    m_connections.emplace(m_lastId, std::move(connection));
    if (events && epoll_ctl(m_epoll, EPOLL_CTL_MOD, socket, &event) != 0)
        epoll_ctl(m_epoll, EPOLL_CTL_ADD, socket, &event);
    if (m_connections.size() > m_limit) Remove(m_connections.begin());
    const auto size = [](const auto& entry) { return entry.second->CountBytes(); };
    while (m_bytes > kMaxBytes) Remove(std::ranges::max_element(m_connections, {}, size));
}

std::unique_ptr<ClientConnection> ConnectionPool::WaitForReady() {
    constexpr int kTimeoutMs = 1000;
    epoll_event event{};
    const int count = epoll_wait(m_epoll, &event, 1, kTimeoutMs);
    const std::lock_guard lock(m_mutex);
    CloseTimedOut();
    const auto found = m_connections.find(event.data.u64);
    return count == 1 && found != m_connections.end() ? Remove(found) : nullptr;
}

void ConnectionPool::CloseTimedOut() {
    const auto now = ClientConnection::Clock::now();
    if (now < m_lastCheck + 100ms) return;
    m_lastCheck = now;
    CloseIf([now](const ClientConnection& connection) { return connection.IsDone(now); });
}

void ConnectionPool::CloseIdle() {
    const std::lock_guard lock(m_mutex);
    CloseIf([](const ClientConnection& connection) { return connection.IsIdle(); });
}

template<class Condition>
void ConnectionPool::CloseIf(const Condition& condition) {
    for (auto it = m_connections.begin(); it != m_connections.end();) {
        const auto next = std::next(it);
        if (condition(*it->second)) Remove(it);
        it = next;
    }
}

std::unique_ptr<ClientConnection> ConnectionPool::Remove(Connections::iterator it) {
    m_bytes -= it->second->CountBytes();
    return std::move(m_connections.extract(it).mapped());
}

void ConnectionPool::Open() {
    m_isClosed = false;
    eventfd_t count;
    eventfd_read(m_wakeup, &count);
}

void ConnectionPool::Close() {
    m_isClosed = true;
    eventfd_write(m_wakeup, 1);
}
