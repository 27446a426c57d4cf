#include "client_connection.h"

#include "request_check.h"

#include <fcntl.h>
#include <linux/sockios.h>
#include <netinet/tcp.h>
#include <openssl/err.h>
#include <sys/ioctl.h>

using namespace std::chrono_literals;

static constexpr auto kTimeout = 15s;  // games give up after this time, too
static constexpr std::chrono::seconds kKeepAlive(
    CPPHTTPLIB_KEEPALIVE_TIMEOUT_SECOND);  // as the library's Keep-Alive header announces

static void ReadAddress(int (*getName)(int, sockaddr*, socklen_t*), socket_t socket, std::string& ip, int& port) {
    sockaddr_storage address{};
    socklen_t length = sizeof address;
    char host[NI_MAXHOST] = "", service[NI_MAXSERV] = "";
    if (getName(socket, reinterpret_cast<sockaddr*>(&address), &length) == 0)
        getnameinfo(reinterpret_cast<sockaddr*>(&address), length, host, sizeof host, service, sizeof service,
                    NI_NUMERICHOST | NI_NUMERICSERV);
    ip = host;
    port = std::atoi(service);
}

ClientConnection::ClientConnection(socket_t socket, SSL_CTX* certificate)
    : m_socket(socket),
      m_ssl(certificate ? SSL_new(certificate) : nullptr, SSL_free),
      m_deadline(Clock::now() + kTimeout) {
    ReadAddress(getpeername, socket, m_ip, m_port);
    fcntl(socket, F_SETFL, fcntl(socket, F_GETFL) | O_NONBLOCK);
    constexpr int kSendBuffer = 1 << 16;  // by default the kernel buffers megabytes for a client that reads nothing
    setsockopt(socket, SOL_SOCKET, SO_SNDBUF, &kSendBuffer, sizeof kSendBuffer);
    if (m_ssl) {
        SSL_set_fd(m_ssl.get(), socket);
        SSL_set_accept_state(m_ssl.get());
    }
}

ClientConnection::~ClientConnection() {
    constexpr linger kReset{1, 0};
    if (HasUnsentData()) setsockopt(m_socket, SOL_SOCKET, SO_LINGER, &kReset, sizeof kReset);
    else if (!m_isClosed) Shutdown();
    close(m_socket);
}

void ClientConnection::Advance() {
    while (Send() && !HasRequest() && Receive()) FindEnd();
    if (m_isClosed) Shutdown();
}

void ClientConnection::Shutdown() {
    if (m_ssl) SSL_shutdown(m_ssl.get());
    shutdown(m_socket, SHUT_WR);
}

// Whether the kernel still buffers data for this client. Without a reset, such data would stay for minutes after close.
bool ClientConnection::HasUnsentData() const {
    tcp_info connection{};
    socklen_t size = sizeof connection;
    int bytes = 0;
    return getsockopt(m_socket, IPPROTO_TCP, TCP_INFO, &connection, &size) == 0 && connection.tcpi_state != TCP_CLOSE &&
           ioctl(m_socket, SIOCOUTQ, &bytes) == 0 && bytes > 0;
}

bool ClientConnection::IsDone(Clock::time_point now) const {
    if (!m_isClosed && m_deadline >= now) return false;
    return !m_response.empty() || !HasUnsentData() || m_deadline + kTimeout < now;
}

bool ClientConnection::IsIdle() const {
    int bytes = 0;  // received by the kernel, not yet read
    return m_response.empty() &&
           (m_isClosed || (m_received.empty() && ioctl(m_socket, FIONREAD, &bytes) == 0 && bytes == 0)) &&
           !HasUnsentData();
}

// Returns the number of bytes transferred; 0 if the socket would block or is closed.
template<class Step>
size_t ClientConnection::Transfer(const Step& step) {
    ERR_clear_error();  // SSL_get_error also sees old errors of other connections
    const ssize_t done = step();
    if (done > 0) return size_t(done);
    if (m_ssl) {
        const int reason = SSL_get_error(m_ssl.get(), int(done));
        m_wantedEvents = reason == SSL_ERROR_WANT_WRITE ? EPOLLOUT : EPOLLIN;
        m_isClosed = reason != SSL_ERROR_WANT_WRITE && reason != SSL_ERROR_WANT_READ;
    } else {
        m_isClosed = done == 0 || (errno != EAGAIN && errno != EINTR);
    }
    return 0;
}

bool ClientConnection::Send() {
    while (m_sent < m_response.size()) {
        m_wantedEvents = EPOLLOUT;
        const char* const rest = m_response.data() + m_sent;
        const size_t size = m_response.size() - m_sent;
        const size_t count = Transfer([&]() -> ssize_t {
            return m_ssl ? SSL_write(m_ssl.get(), rest, int(size)) : send(m_socket, rest, size, MSG_NOSIGNAL);
        });
        if (count == 0) return false;
        m_sent += count;
        if (m_sent == m_response.size()) m_deadline = Clock::now() + (m_received.empty() ? kKeepAlive : kTimeout);
    }
    m_response = std::string();  // frees the memory, unlike clear()
    m_sent = 0;
    m_isClosed |= m_isLast;
    return !m_isClosed;
}

bool ClientConnection::Receive() {
    char part[1 << 14];
    m_wantedEvents = EPOLLIN;
    const size_t count = Transfer([&]() -> ssize_t {
        return m_ssl ? SSL_read(m_ssl.get(), part, sizeof part) : recv(m_socket, part, sizeof part, 0);
    });
    if (count > 0 && m_received.empty()) m_deadline = Clock::now() + kTimeout;
    m_received.append(part, count);
    return count > 0;
}

bool ClientConnection::IsRequestComplete() const { return m_requestSize > 0 && m_received.size() >= m_requestSize; }

uint32_t ClientConnection::WantedEvents() const {
    if (m_isClosed) return 0;
    return HasRequest() ? EPOLLOUT : m_wantedEvents;  // the next request is here already: serve it at once
}

void ClientConnection::FindEnd() {
    const auto end = m_requestSize > 0 ? std::optional(m_requestSize) : RequestCheck::FindEnd(m_received);
    m_requestSize = end.value_or(0);
    if (end && (!IsRequestComplete() || RequestCheck::IsHarmless({m_received.data(), m_requestSize}))) return;
    m_response += "HTTP/1.1 400 Bad Request\r\nConnection: close\r\nContent-Length: 0\r\n\r\n";
    m_isLast = true;
    m_requestSize = 0;
}

void ClientConnection::EndRequest(bool isLast) {
    m_received = m_received.substr(m_requestSize);
    m_requestSize = m_readOffset = 0;
    m_isLast = isLast;
    m_deadline = Clock::now() + kTimeout;
    if (!isLast) FindEnd();
}

ssize_t ClientConnection::read(char* to, size_t size) {
    const size_t count = m_received.copy(to, std::min(size, m_requestSize - m_readOffset), m_readOffset);
    m_readOffset += count;
    return ssize_t(count);
}

ssize_t ClientConnection::write(const char* from, size_t size) {
    m_response.append(from, size);
    return ssize_t(size);
}

void ClientConnection::get_remote_ip_and_port(std::string& ip, int& port) const {
    ip = m_ip;
    port = m_port;
}
void ClientConnection::get_local_ip_and_port(std::string& ip, int& port) const {
    ReadAddress(getsockname, m_socket, ip, port);
}
