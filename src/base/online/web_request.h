#pragma once
#include <atomic>
#include <string>
#include <thread>

// Downloads an http, https or file URL in its own thread. The caller polls IsDone or calls Wait. The destructor cancels
// the download.
class WebRequest {
public:
    explicit WebRequest(std::string url);
    void Wait() { m_thread.join(); }
    bool IsDone() const { return m_isDone; }

    // Valid once IsDone returns true.
    const std::string& Error() const { return m_error; }  // empty: success
    const std::string& Bytes() const { return m_bytes; }

private:
    void Run(const std::stop_token& stop);
    std::string m_url, m_bytes, m_error;
    std::atomic<bool> m_isDone = false;
    std::jthread m_thread;  // declared last, since the thread uses the other members
};
