#pragma once
#include "request.h"

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <stop_token>
#include <thread>

// Sends requests to the server on worker threads. Send may be called from any thread. Each callback runs exactly once,
// on the main thread, even if the request fails. Requests run in parallel, so answers may come in another order.
class Transport {
public:
    using ResponseCallback = std::function<void(const Response& response)>;

    Transport(const Transport&) = delete;
    virtual ~Transport();  // unanswered requests get status 0; their callbacks must not send new requests
    void Send(Request request, ResponseCallback reply);
    void RunCallbacks();                                     // on the main thread, once a frame
    void WaitForReplies(std::chrono::milliseconds timeout);  // also for requests that callbacks send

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
    Response HandleRequest(const Request& request, const std::stop_token& closing) const;

    const RequestHandler m_handler;
    std::mutex m_mutex;
    std::condition_variable_any m_jobQueued, m_jobAnswered;
    size_t m_pendingCount = 0;  // requests without an answer
    std::deque<PendingRequest> m_queue, m_answered;
    std::vector<std::jthread> m_threads;
};
