#include "transport.h"

Transport::Transport(int threads, RequestHandler handler) : m_handler(std::move(handler)) {
    for (int i = 0; i < threads; i++) m_threads.emplace_back([this](const std::stop_token& stop) { RunWorker(stop); });
}

Transport::~Transport() {
    for (auto& thread : m_threads) thread.request_stop();
    m_threads.clear();
    for (PendingRequest& job : m_queue) m_answered.push_back(std::move(job));
    RunCallbacks();
}

void Transport::Send(Request request, ResponseCallback reply) {
    const std::lock_guard lock(m_mutex);
    m_queue.push_back({std::move(request), std::move(reply), {0, ""}});
    m_pendingCount++;
    m_jobQueued.notify_one();
}

void Transport::RunWorker(const std::stop_token& stop) {
    for (std::unique_lock lock(m_mutex); m_jobQueued.wait(lock, stop, [this] { return !m_queue.empty(); });) {
        if (stop.stop_requested()) return;
        PendingRequest job = std::move(m_queue.front());
        m_queue.pop_front();
        lock.unlock();
        job.response = HandleRequest(job.request, stop);
        lock.lock();
        m_answered.push_back(std::move(job));
        m_pendingCount--;
        m_jobAnswered.notify_one();
    }
}

Response Transport::HandleRequest(const Request& request, const std::stop_token& closing) const {
    std::stop_source end;
    const auto stop = [&end] { end.request_stop(); };
    const std::stop_callback onClose(closing, stop), onCancel(request.cancelled, stop);
    return end.stop_requested() ? Response{0, ""} : m_handler(request, end.get_token());
}

void Transport::RunCallbacks() {
    std::unique_lock lock(m_mutex);
    for (size_t count = m_answered.size(); count > 0; count--) {  // later answers wait for the next call
        const PendingRequest job = std::move(m_answered.front());
        m_answered.pop_front();
        lock.unlock();
        if (job.callback) job.callback(job.response);
        lock.lock();
    }
}

void Transport::WaitForReplies(std::chrono::milliseconds timeout) {
    const auto end = std::chrono::steady_clock::now() + timeout;
    for (bool isMore = true; isMore;) {
        std::unique_lock lock(m_mutex);
        isMore = m_jobAnswered.wait_until(lock, end, [this] { return !m_answered.empty() || m_pendingCount == 0; }) &&
                 !m_answered.empty();
        lock.unlock();
        RunCallbacks();
    }
}
