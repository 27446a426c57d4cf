#pragma once
#include <httplib.h>
#include <poll.h>

#include <chrono>
#include <memory>

// One connection of a stranger. What he may cost is bounded here, for the library reads lines of any length and waits
// for every byte anew.
class Visit final : public httplib::Stream {
public:
    static constexpr std::chrono::seconds kLongest{15};               // as long as games wait for an answer
    explicit Visit(socket_t socket, SSL_CTX* certificate = nullptr);  // nothing encrypted without one
    ~Visit() override;
    Visit(const Visit&) = delete;

    bool Await(std::chrono::milliseconds longest);               // that something of the next request comes
    void BeginRequest(std::chrono::seconds longest = kLongest);  // from now on its time and its lines count
    bool Greet();                                                // False: he does not speak as he should
    size_t CountRead() const { return m_read; }                  // bytes since he came

    ssize_t read(char* to, size_t size) override;
    ssize_t write(const char* from, size_t size) override;
    bool is_readable() const override { return m_from < m_to || Wait(POLLIN, m_end); }
    bool is_writable() const override { return Wait(POLLOUT, m_end); }
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    socket_t socket() const override { return m_socket; }

private:
    using Clock = std::chrono::steady_clock;
    bool Wait(short events, Clock::time_point end) const;
    template<class Step>
    ssize_t Repeat(const Step& step, short events);  // until something was done or the time is over

    const socket_t m_socket;
    const std::unique_ptr<SSL, void (*)(SSL*)> m_secured;
    Clock::time_point m_end;
    size_t m_inLines = 0;  // bytes of this request
    bool m_isAnswering = false;
    size_t m_read = 0;
    std::array<char, 4096> m_buffer;
    size_t m_from = 0, m_to = 0;
};
