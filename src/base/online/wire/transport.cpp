#include "transport.h"

Transport::Transport(int threads, Ask ask) : m_ask(std::move(ask)) {
    for (int i = 0; i < threads; i++) m_threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
}

Transport::~Transport() {
    for (auto& thread : m_threads) thread.request_stop();
    m_threads.clear();
    for (Errand& errand : m_waiting) m_answered.push_back(std::move(errand));
    Deliver();
}

void Transport::Send(Request request, Reply reply) {
    const std::lock_guard lock(m_mutex);
    m_waiting.push_back({std::move(request), std::move(reply), {0, ""}});
    m_underWay++;
    m_isWaiting.notify_one();
}

void Transport::Work(const std::stop_token& stop) {
    for (std::unique_lock lock(m_mutex); m_isWaiting.wait(lock, stop, [this] { return !m_waiting.empty(); });) {
        if (stop.stop_requested()) return;
        Errand errand = std::move(m_waiting.front());
        m_waiting.pop_front();
        lock.unlock();
        errand.response = m_ask(errand.request, stop);
        lock.lock();
        m_answered.push_back(std::move(errand));
        m_underWay--;
        m_isAnswered.notify_one();
    }
}

void Transport::Deliver() {
    std::unique_lock lock(m_mutex);
    for (size_t count = m_answered.size(); count > 0; count--) {  // replies may send new requests
        const Errand errand = std::move(m_answered.front());
        m_answered.pop_front();
        lock.unlock();
        if (errand.reply) errand.reply(errand.response);
        lock.lock();
    }
}

void Transport::DeliverAll(std::chrono::milliseconds longest) {
    const auto end = std::chrono::steady_clock::now() + longest;
    for (bool isMore = true; isMore;) {
        std::unique_lock lock(m_mutex);
        isMore = m_isAnswered.wait_until(lock, end, [this] { return !m_answered.empty() || m_underWay == 0; }) &&
                 !m_answered.empty();
        lock.unlock();
        Deliver();
    }
}
