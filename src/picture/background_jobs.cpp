#include "background_jobs.h"

#include "engine/engine.h"
#include "thread_pool.h"

#include <chrono>

#ifdef __GLIBC__
#include <malloc.h>
#endif

BackgroundJobs& BackgroundJobs::Get() {
    static BackgroundJobs instance;
    return instance;
}

// glibc keeps the memory that each thread has freed: about 60 MB after painting a large map. The address sanitizer
// replaces malloc, and malloc_trim then fails.
void BackgroundJobs::TrimMemory() {
#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
    malloc_trim(0);
#endif
}

BackgroundJobs::~BackgroundJobs() {
    {
        const std::lock_guard lock(m_mutex);
        m_isStopping = true;
        m_pending.clear();
    }
    m_jobPosted.notify_all();
    for (std::thread& thread : m_threads) thread.join();
}

int BackgroundJobs::MaxThreads() { return std::max(1, ThreadPool::CoreCount() - 1); }

void BackgroundJobs::Post(std::function<Completion()> work, bool canWait) {
    ++m_unfinished;
    {
        const std::lock_guard lock(m_mutex);
        m_pending.insert(canWait ? m_pending.end() : m_pending.begin(), std::move(work));
        if (int(m_threads.size()) < std::min(MaxThreads(), m_unfinished))
            m_threads.emplace_back([this] { RunWorker(); });
    }
    m_jobPosted.notify_one();
}

void BackgroundJobs::RunWorker() {
    std::unique_lock lock(m_mutex);
    for (;;) {
        m_jobPosted.wait(lock, [this] { return m_isStopping || !m_pending.empty(); });
        if (m_isStopping) return;
        const std::function<Completion()> work = std::move(m_pending.front());
        m_pending.pop_front();
        lock.unlock();
        Completion completion;
        Engine::RunGuarded("background job", [&] { completion = work(); });
        lock.lock();
        if (m_pending.empty()) {
            lock.unlock();
            TrimMemory();
            lock.lock();
        }
        m_completions.push_back(std::move(completion));
        m_jobCompleted.notify_one();
    }
}

void BackgroundJobs::RunCompletions(double milliseconds) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<double, std::milli>(milliseconds);
    do {
        Completion completion;
        {
            const std::lock_guard lock(m_mutex);
            if (m_completions.empty()) return;
            completion = std::move(m_completions.front());
            m_completions.pop_front();
        }
        --m_unfinished;
        if (completion) completion();
    } while (Clock::now() < end);
}

void BackgroundJobs::WaitForAll() {
    while (m_unfinished > 0) {
        {
            std::unique_lock lock(m_mutex);
            m_jobCompleted.wait(lock, [this] { return !m_completions.empty(); });
        }
        RunCompletions(0);
    }
}

void BackgroundJobs::CancelPending() {
    {
        const std::lock_guard lock(m_mutex);
        m_unfinished -= int(m_pending.size());
        m_pending.clear();
    }
    WaitForAll();
}
