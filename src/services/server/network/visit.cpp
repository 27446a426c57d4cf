#include "visit.h"

#include "request_check.h"

#include <fcntl.h>
#include <linux/sockios.h>
#include <netinet/tcp.h>
#include <openssl/err.h>
#include <sys/ioctl.h>

using namespace std::chrono_literals;

static constexpr auto kLongest = 15s;  // as long as games wait for an answer
static constexpr std::chrono::seconds kQuiet(CPPHTTPLIB_KEEPALIVE_TIMEOUT_SECOND);  // as the library tells them

static void Read(int (*name)(int, sockaddr*, socklen_t*), socket_t socket, std::string& ip, int& port) {
    sockaddr_storage address{};
    socklen_t length = sizeof address;
    char host[NI_MAXHOST] = "", service[NI_MAXSERV] = "";
    if (name(socket, reinterpret_cast<sockaddr*>(&address), &length) == 0)
        getnameinfo(reinterpret_cast<sockaddr*>(&address), length, host, sizeof host, service, sizeof service,
                    NI_NUMERICHOST | NI_NUMERICSERV);
    ip = host, port = std::atoi(service);
}

Visit::Visit(socket_t socket, SSL_CTX* certificate)
    : m_socket(socket),
      m_secured(certificate ? SSL_new(certificate) : nullptr, SSL_free),
      m_patience(Clock::now() + kLongest) {
    Read(getpeername, socket, m_ip, m_port);
    fcntl(socket, F_SETFL, fcntl(socket, F_GETFL) | O_NONBLOCK);
    constexpr int kMostOnItsWay = 1 << 16;  // the system would keep megabytes for somebody who takes nothing
    setsockopt(socket, SOL_SOCKET, SO_SNDBUF, &kMostOnItsWay, sizeof kMostOnItsWay);
    if (m_secured) SSL_set_fd(m_secured.get(), socket), SSL_set_accept_state(m_secured.get());
}

Visit::~Visit() {
    constexpr linger kAtOnce{1, 0};
    if (IsOnItsWay()) setsockopt(m_socket, SOL_SOCKET, SO_LINGER, &kAtOnce, sizeof kAtOnce);
    else if (!m_isOver) SayGoodbye();
    close(m_socket);
}

void Visit::Proceed() {
    while (Give() && !IsAsking() && Take()) FindEnd();
    if (m_isOver) SayGoodbye();
}

void Visit::SayGoodbye() {
    if (m_secured) SSL_shutdown(m_secured.get());
    shutdown(m_socket, SHUT_WR);
}

// The system keeps what he has not taken yet, and would for minutes after the end, when nobody counts it any more.
bool Visit::IsOnItsWay() const {
    tcp_info connection{};
    socklen_t size = sizeof connection;
    int bytes = 0;
    return getsockopt(m_socket, IPPROTO_TCP, TCP_INFO, &connection, &size) == 0 && connection.tcpi_state != TCP_CLOSE &&
           ioctl(m_socket, SIOCOUTQ, &bytes) == 0 && bytes > 0;
}

bool Visit::IsDone(Clock::time_point now) const {
    if (!m_isOver && m_patience >= now) return false;
    return !m_answer.empty() || !IsOnItsWay() || m_patience + kLongest < now;
}

bool Visit::IsIdle() const {
    int bytes = 0;  // that he has said since
    return m_answer.empty() &&
           (m_isOver || (m_heard.empty() && ioctl(m_socket, FIONREAD, &bytes) == 0 && bytes == 0)) && !IsOnItsWay();
}

// How many bytes went; 0: not now, or never again.
template<class Step>
size_t Visit::Try(const Step& step) {
    ERR_clear_error();  // what is left of somebody else's would pass for his
    const ssize_t done = step();
    if (done > 0) return size_t(done);
    if (m_secured) {
        const int reason = SSL_get_error(m_secured.get(), int(done));
        m_awaited = reason == SSL_ERROR_WANT_WRITE ? EPOLLOUT : EPOLLIN;
        m_isOver = reason != SSL_ERROR_WANT_WRITE && reason != SSL_ERROR_WANT_READ;
    } else {
        m_isOver = done == 0 || (errno != EAGAIN && errno != EINTR);
    }
    return 0;
}

bool Visit::Give() {
    while (m_given < m_answer.size()) {
        m_awaited = EPOLLOUT;
        const char* const rest = m_answer.data() + m_given;
        const size_t size = m_answer.size() - m_given;
        const size_t count = Try([&]() -> ssize_t {
            return m_secured ? SSL_write(m_secured.get(), rest, int(size)) : send(m_socket, rest, size, MSG_NOSIGNAL);
        });
        if (count == 0) return false;
        m_given += count;
        if (m_given == m_answer.size()) m_patience = Clock::now() + (m_heard.empty() ? kQuiet : kLongest);
    }
    m_answer = std::string(), m_given = 0;
    m_isOver |= m_isLast;
    return !m_isOver;
}

bool Visit::Take() {
    char part[1 << 14];
    m_awaited = EPOLLIN;
    const size_t count = Try([&]() -> ssize_t {
        return m_secured ? SSL_read(m_secured.get(), part, sizeof part) : recv(m_socket, part, sizeof part, 0);
    });
    if (count > 0 && m_heard.empty()) m_patience = Clock::now() + kLongest;
    m_heard.append(part, count);
    return count > 0;
}

bool Visit::IsWhole() const { return m_end > 0 && m_heard.size() >= m_end; }

uint32_t Visit::Awaited() const {
    if (m_isOver) return 0;
    return IsAsking() ? EPOLLOUT : m_awaited;  // he said it before he was answered
}

void Visit::FindEnd() {
    const auto end = m_end > 0 ? std::optional(m_end) : RequestCheck::FindEnd(m_heard);
    m_end = end.value_or(0);
    if (end && (!IsWhole() || RequestCheck::IsHarmless({m_heard.data(), m_end}))) return;
    m_answer += "HTTP/1.1 400 Bad Request\r\nConnection: close\r\nContent-Length: 0\r\n\r\n";
    m_isLast = true, m_end = 0;
}

void Visit::EndRequest(bool isLast) {
    m_heard = m_heard.substr(m_end), m_end = m_read = 0;
    m_isLast = isLast, m_patience = Clock::now() + kLongest;
    if (!isLast) FindEnd();
}

ssize_t Visit::read(char* to, size_t size) {
    const size_t count = m_heard.copy(to, std::min(size, m_end - m_read), m_read);
    m_read += count;
    return ssize_t(count);
}

ssize_t Visit::write(const char* from, size_t size) {
    m_answer.append(from, size);
    return ssize_t(size);
}

void Visit::get_remote_ip_and_port(std::string& ip, int& port) const { ip = m_ip, port = m_port; }
void Visit::get_local_ip_and_port(std::string& ip, int& port) const { Read(getsockname, m_socket, ip, port); }
