#include "errands.h"

#include "engine/engine.h"
#include "workers.h"

#include <chrono>

#ifdef __GLIBC__
#include <malloc.h>
#endif

Errands& Errands::Get() {
    static Errands all;
    return all;
}

// The C library keeps what each thread has ever used: some 60 MB after a large map. The address sanitizer replaces its
// memory, which then isn't set up.
void Errands::GiveMemoryBack() {
#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
    malloc_trim(0);
#endif
}

Errands::~Errands() {
    {
        const std::lock_guard lock(m_mutex);
        m_isOver = true;
        m_waiting.clear();
    }
    m_sent.notify_all();
    for (std::thread& thread : m_threads) thread.join();
}

void Errands::Send(std::function<Delivery()> work, bool canWait) {
    // One core is left to the game, if there are several.
    const size_t most = size_t(std::max(1, Workers::Cores() - 1));
    {
        const std::lock_guard lock(m_mutex);
        m_waiting.insert(canWait ? m_waiting.end() : m_waiting.begin(), std::move(work));
        if (m_threads.size() < std::min(most, m_waiting.size())) m_threads.emplace_back([this] { Run(); });
    }
    ++m_out;
    m_sent.notify_one();
}

void Errands::Run() {
    std::unique_lock lock(m_mutex);
    for (;;) {
        m_sent.wait(lock, [this] { return m_isOver || !m_waiting.empty(); });
        if (m_isOver) return;
        const std::function<Delivery()> work = std::move(m_waiting.front());
        m_waiting.pop_front();
        lock.unlock();
        Delivery delivery;
        Engine::Guard("an errand", [&] { delivery = work(); });
        lock.lock();
        if (m_waiting.empty()) {
            lock.unlock();
            GiveMemoryBack();
            lock.lock();
        }
        m_back.push_back(std::move(delivery));
        m_returned.notify_one();
    }
}

void Errands::Deliver(double milliseconds) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<double, std::milli>(milliseconds);
    do {
        Delivery delivery;
        {
            const std::lock_guard lock(m_mutex);
            if (m_back.empty()) return;
            delivery = std::move(m_back.front());
            m_back.pop_front();
        }
        --m_out;
        if (delivery) delivery();
    } while (Clock::now() < end);
}

void Errands::Finish() {
    while (m_out > 0) {
        {
            std::unique_lock lock(m_mutex);
            m_returned.wait(lock, [this] { return !m_back.empty(); });
        }
        Deliver(0);
    }
}

void Errands::Drop() {
    {
        const std::lock_guard lock(m_mutex);
        m_out -= int(m_waiting.size());
        m_waiting.clear();
    }
    Finish();
}
