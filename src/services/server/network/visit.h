#pragma once
#include <httplib.h>
#include <sys/epoll.h>

#include <chrono>
#include <memory>

// One connection of a stranger. All that he says is kept until a request is whole, and the answer until he has taken
// it: whatever he does, no thread waits for him.
class Visit : public httplib::Stream {
public:
    using Clock = std::chrono::steady_clock;
    explicit Visit(socket_t socket, SSL_CTX* certificate = nullptr);  // nothing encrypted without one
    ~Visit() override;
    Visit(const Visit&) = delete;

    void Proceed();  // gives and takes what he is ready for
    bool IsAsking() const { return m_answer.empty() && IsWhole(); }
    void EndRequest(bool isLast);  // the library has read and answered it
    uint32_t Awaited() const;      // what has to happen to the socket before he can proceed; 0: he can't any more
    bool IsDone(Clock::time_point now) const;  // he has all that he was told, or took too long
    bool IsIdle() const;                       // he has asked for nothing that he does not have
    size_t CountBytes() const { return m_heard.capacity() + m_answer.capacity(); }

    ssize_t read(char* to, size_t size) override;
    ssize_t write(const char* from, size_t size) override;
    bool is_readable() const override { return m_read < m_end; }
    bool is_writable() const override { return true; }
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    socket_t socket() const override { return m_socket; }

private:
    bool Give();
    bool Take();
    void FindEnd();
    bool IsWhole() const;
    bool IsOnItsWay() const;
    void SayGoodbye();
    template<class Step>
    size_t Try(const Step& step);

    const socket_t m_socket;
    const std::unique_ptr<SSL, void (*)(SSL*)> m_secured;
    std::string m_ip;  // as he came: after a reset nobody can tell any more
    int m_port = 0;
    Clock::time_point m_patience;
    uint32_t m_awaited = EPOLLIN;
    bool m_isLast = false, m_isOver = false;
    std::string m_heard, m_answer;
    size_t m_end = 0, m_read = 0;  // of the first request in what was heard
    size_t m_given = 0;            // of the answer
};
