#pragma once
#include "request.h"

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <stop_token>
#include <thread>

// How requests reach the server. Any thread may send; each reply is called exactly once, on the main thread, whatever
// happens to the request. Several are under way at once and may be answered in another order.
class Transport {
public:
    using ResponseCallback = std::function<void(const Response& response)>;

    Transport(const Transport&) = delete;
    virtual ~Transport();  // what has no answer by now gets none: status 0. Those replies can send nothing any more
    void Send(Request request, ResponseCallback reply);
    void RunCallbacks();                                     // on the main thread, once a frame
    void WaitForReplies(std::chrono::milliseconds timeout);  // waits for those under way, and for what they ask in turn

protected:
    using RequestHandler = std::function<Response(const Request& request, const std::stop_token& stop)>;
    Transport(int threads, RequestHandler handler);

private:
    struct PendingRequest {
        Request request;
        ResponseCallback callback;
        Response response;
    };
    void RunWorker(const std::stop_token& stop);

    const RequestHandler m_handler;
    std::mutex m_mutex;
    std::condition_variable_any m_jobQueued, m_jobAnswered;
    size_t m_pendingCount = 0;  // sent, and not in m_answered yet
    std::deque<PendingRequest> m_queue, m_answered;
    std::vector<std::jthread> m_threads;
};
