#include "visit.h"

#include <fcntl.h>

#include <cstring>
#include <utility>

using namespace std::chrono;

static constexpr size_t kMostInLines = 1 << 16;  // a game sends a thousand bytes of headers

Visit::Visit(socket_t socket, SSL_CTX* certificate)
    : m_socket(socket), m_secured(certificate ? SSL_new(certificate) : nullptr, SSL_free) {
    fcntl(socket, F_SETFL, fcntl(socket, F_GETFL) | O_NONBLOCK);
    if (m_secured) SSL_set_fd(m_secured.get(), socket);
    BeginRequest();
}

Visit::~Visit() {
    if (m_secured) SSL_shutdown(m_secured.get());
    shutdown(m_socket, SHUT_RDWR), close(m_socket);
}

void Visit::BeginRequest(seconds longest) { m_end = Clock::now() + longest, m_inLines = 0, m_isAnswering = false; }

bool Visit::Wait(short events, Clock::time_point end) const {
    pollfd one{m_socket, events, 0};
    const auto left = ceil<milliseconds>(end - Clock::now());
    return left.count() > 0 && poll(&one, 1, int(left.count())) > 0;
}

bool Visit::Await(milliseconds longest) {
    return m_from < m_to || (m_secured && SSL_pending(m_secured.get())) || Wait(POLLIN, Clock::now() + longest);
}

template<class Step>
ssize_t Visit::Repeat(const Step& step, short events) {
    while (Clock::now() < m_end) {
        const ssize_t done = step();
        if (done > 0 || (!m_secured && done == 0)) return done;
        if (m_secured) {
            const int reason = SSL_get_error(m_secured.get(), int(done));
            if (reason != SSL_ERROR_WANT_READ && reason != SSL_ERROR_WANT_WRITE) return -1;
            events = reason == SSL_ERROR_WANT_READ ? POLLIN : POLLOUT;
        } else if (errno != EAGAIN && errno != EINTR) {
            return -1;
        }
        Wait(events, m_end);
    }
    return -1;
}

bool Visit::Greet() {
    return !m_secured || Repeat([this] { return SSL_accept(m_secured.get()); }, POLLIN) > 0;
}

// Lines are read byte by byte, and bodies, whose length is known, in pieces.
ssize_t Visit::read(char* to, size_t size) {
    if (size == 1 && ++m_inLines > kMostInLines) return -1;
    if (m_from == m_to) {
        const auto fill = [this]() -> ssize_t {
            return m_secured ? SSL_read(m_secured.get(), m_buffer.data(), int(m_buffer.size()))
                             : recv(m_socket, m_buffer.data(), m_buffer.size(), 0);
        };
        const ssize_t count = Repeat(fill, POLLIN);
        if (count <= 0) return count;
        m_from = 0, m_to = size_t(count);
    }
    const size_t count = std::min(size, m_to - m_from);
    std::memcpy(to, m_buffer.data() + m_from, count);
    m_from += count, m_read += count;
    return ssize_t(count);
}

ssize_t Visit::write(const char* from, size_t size) {
    if (size == 0) return 0;
    constexpr seconds kToAnswer(2);  // also when it took long to find
    if (!std::exchange(m_isAnswering, true)) m_end = std::max(m_end, Clock::now() + kToAnswer);
    const auto send = [&]() -> ssize_t {
        return m_secured ? SSL_write(m_secured.get(), from, int(size)) : ::send(m_socket, from, size, MSG_NOSIGNAL);
    };
    return Repeat(send, POLLOUT);
}

static void Read(int (*name)(int, sockaddr*, socklen_t*), socket_t socket, std::string& ip, int& port) {
    sockaddr_storage address{};
    socklen_t length = sizeof address;
    char host[NI_MAXHOST] = "", service[NI_MAXSERV] = "";
    if (name(socket, reinterpret_cast<sockaddr*>(&address), &length) == 0)
        getnameinfo(reinterpret_cast<sockaddr*>(&address), length, host, sizeof host, service, sizeof service,
                    NI_NUMERICHOST | NI_NUMERICSERV);
    ip = host, port = std::atoi(service);
}
void Visit::get_remote_ip_and_port(std::string& ip, int& port) const { Read(getpeername, m_socket, ip, port); }
void Visit::get_local_ip_and_port(std::string& ip, int& port) const { Read(getsockname, m_socket, ip, port); }
