#pragma once
#include <httplib.h>
#include <sys/epoll.h>

#include <chrono>
#include <memory>

// A non-blocking client connection, with TLS if it has a certificate. Buffers the request until it is complete and the
// response until it is sent, so that a slow client never occupies a thread.
class ClientConnection : public httplib::Stream {
public:
    using Clock = std::chrono::steady_clock;
    explicit ClientConnection(socket_t socket, SSL_CTX* certificate = nullptr);
    ~ClientConnection() override;
    ClientConnection(const ClientConnection&) = delete;

    void Advance();  // sends and receives as much as possible without blocking
    bool HasRequest() const { return m_response.empty() && IsRequestComplete(); }
    void EndRequest(bool isLast);              // after the HTTP library has handled it; isLast closes the connection
    uint32_t WantedEvents() const;             // the epoll events after which Advance can go on; 0: closed
    bool IsDone(Clock::time_point now) const;  // closed or timed out, and all data is sent or had time for it
    bool IsIdle() const;                       // no request and no unsent response
    size_t CountBytes() const { return m_received.capacity() + m_response.capacity(); }

    ssize_t read(char* to, size_t size) override;
    ssize_t write(const char* from, size_t size) override;
    bool is_readable() const override { return m_readOffset < m_requestSize; }
    bool is_writable() const override { return true; }
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    socket_t socket() const override { return m_socket; }

private:
    bool Send();
    bool Receive();
    void FindEnd();
    bool IsRequestComplete() const;
    bool HasUnsentData() const;
    void Shutdown();
    template<class Step>
    size_t Transfer(const Step& step);

    const socket_t m_socket;
    const std::unique_ptr<SSL, void (*)(SSL*)> m_ssl;
    std::string m_ip;  // stored, since the socket forgets it after a reset
    int m_port = 0;
    Clock::time_point m_deadline;
    uint32_t m_wantedEvents = EPOLLIN;
    bool m_isLast = false, m_isClosed = false;
    std::string m_received, m_response;
    size_t m_requestSize = 0, m_readOffset = 0;  // of the first request in m_received; 0: incomplete
    size_t m_sent = 0;                           // bytes of m_response
};
