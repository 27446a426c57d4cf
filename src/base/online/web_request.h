#pragma once
#include <atomic>
#include <string>
#include <thread>

// Fetches what lies at an address (http, https or file) in a thread of its own. Nobody is called: whoever waits looks
// whether it has ended. Destroying it gives up.
class WebRequest {
public:
    explicit WebRequest(std::string url);
    void Wait() { m_thread.join(); }
    bool IsDone() const { return m_isDone; }

    // Once it is done.
    const std::string& Error() const { return m_error; }  // empty: all is there
    const std::string& Bytes() const { return m_bytes; }

private:
    void Run(const std::stop_token& stop);
    std::string m_url, m_bytes, m_error;
    std::atomic<bool> m_isDone = false;
    std::jthread m_thread;  // last: it uses the others
};
