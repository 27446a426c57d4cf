#include "connection_table.h"

#include "client_network.h"

#include <linux/sockios.h>
#include <netinet/tcp.h>
#include <sys/ioctl.h>

#include <algorithm>

using namespace std::chrono_literals;
using boost::asio::ip::tcp;

static constexpr auto kTimeout = 15s, kIdleTimeout = 5s;      // games give up after 15 seconds, too
static constexpr int kMaxPerNetwork = 32, kMaxPerSite = 512;  // a game opens up to four, and several may share a router
static constexpr size_t kMaxConnections = 4000;
static constexpr size_t kMaxBytes = 1 << 26;

// Whether the system still stores data that the client has not received.
static bool HasUnsentData(ConnectionTable::Connection& connection) {
    const int socket = connection.socket.native_handle();
    tcp_info state{};
    socklen_t size = sizeof state;
    int bytes = 0;  // also counts the end of the connection, and stays as it is after a reset
    return ioctl(socket, SIOCOUTQ, &bytes) == 0 && bytes > 1 &&
           getsockopt(socket, IPPROTO_TCP, TCP_INFO, &state, &size) == 0 && state.tcpi_state != TCP_CLOSE;
}

// Ends the connection's coroutine as if the client had closed the connection, unless a request has arrived already.
static void StopReading(ConnectionTable::Connection& connection) {
    shutdown(connection.socket.native_handle(), SHUT_RD);
}

ConnectionTable::ConnectionTable(size_t maxConnections) : m_maxConnections(std::min(kMaxConnections, maxConnections)) {}

bool ConnectionTable::Add(tcp::socket socket, const std::string& address, Place& added) {
    const std::string network = ClientNetwork(address), site = SiteNetwork(network);
    const std::lock_guard lock(m_mutex);
    m_connections.push_back({std::move(socket), address, network, site, std::chrono::steady_clock::now() + kTimeout});
    added = std::prev(m_connections.end());
    const bool networkHasRoom = ++m_counts[network] <= kMaxPerNetwork || network.empty();
    const bool siteHasRoom = ++m_counts[site] <= kMaxPerSite || site.empty();
    if (!networkHasRoom || !siteHasRoom) {
        Erase(added);
        return false;
    }
    if (m_connections.size() > m_maxConnections) Abort(m_connections.begin());
    return true;
}

bool ConnectionTable::IsFull() const {
    const std::lock_guard lock(m_mutex);
    return m_connections.size() > m_maxConnections + m_maxConnections / 32;
}

void ConnectionTable::End(Place connection) {
    const std::lock_guard lock(m_mutex);
    connection->hasEnded = true;
    if (IsDelivered(*connection)) Erase(connection);
}

// While the server stops, the system still delivers the rest, even after the server has ended.
bool ConnectionTable::IsDelivered(Connection& connection) const {
    return m_isClosing || connection.isAborted || !HasUnsentData(connection);
}

void ConnectionTable::Erase(Place connection) {
    for (const std::string& name : {connection->network, connection->site})
        if (--m_counts[name] == 0) m_counts.erase(name);
    m_bytes -= connection->bytes;
    m_connections.erase(connection);
}

void ConnectionTable::Renew(Place connection, bool isIdle) {
    connection->isIdle = isIdle;
    connection->deadline = std::chrono::steady_clock::now() + (isIdle ? kIdleTimeout : kTimeout);
    m_connections.splice(m_connections.end(), m_connections, connection);
}

void ConnectionTable::SetBusy(Place connection, size_t bytes) {
    const std::lock_guard lock(m_mutex);
    Renew(connection, false);
    Resize(connection, bytes);
}

void ConnectionTable::SetBytes(Place connection, size_t bytes) {
    const std::lock_guard lock(m_mutex);
    Resize(connection, bytes);
}

void ConnectionTable::Resize(Place connection, size_t bytes) {
    m_bytes += bytes - connection->bytes;
    connection->bytes = bytes;
    while (m_bytes > kMaxBytes) Abort(std::ranges::max_element(m_connections, {}, &Connection::bytes));
}

void ConnectionTable::SetIdle(Place connection) {
    const std::lock_guard lock(m_mutex);
    Renew(connection, true);
    Resize(connection, 0);
    if (m_isClosing) StopReading(*connection);
}

void ConnectionTable::CloseLate() {
    const std::lock_guard lock(m_mutex);
    const auto now = std::chrono::steady_clock::now();
    for (Place next = m_connections.begin(); next != m_connections.end();) {
        const Place connection = next++;
        if (connection->hasEnded && IsDelivered(*connection)) {
            Erase(connection);
            continue;
        }
        if (connection->deadline > now) continue;
        if (!connection->isIdle) {
            Abort(connection);
            continue;
        }
        // A slow client may still be receiving the last response.
        if (!HasUnsentData(*connection)) StopReading(*connection);
        Renew(connection, false);
    }
}

void ConnectionTable::CloseIdle() {
    const std::lock_guard lock(m_mutex);
    m_isClosing = true;
    for (Connection& connection : m_connections)
        if (connection.isIdle) StopReading(connection);
}

void ConnectionTable::AbortAll() {
    const std::lock_guard lock(m_mutex);
    for (size_t i = m_connections.size(); i > 0; i--) Abort(m_connections.begin());  // moves it to the end
}

// The connection's coroutine fails then, and ends it.
void ConnectionTable::Abort(Place connection) {
    constexpr linger kDiscard{1, 0};  // otherwise the system would store unsent data for minutes
    setsockopt(connection->socket.native_handle(), SOL_SOCKET, SO_LINGER, &kDiscard, sizeof kDiscard);
    shutdown(connection->socket.native_handle(), SHUT_RDWR);
    connection->isAborted = true;
    Renew(connection, false);
    Resize(connection, 0);
}

bool ConnectionTable::IsClosing() const {
    const std::lock_guard lock(m_mutex);
    return m_isClosing;
}

bool ConnectionTable::IsEmpty() const {
    const std::lock_guard lock(m_mutex);
    return m_connections.empty();
}
