#include "thread_pool.h"

#include <algorithm>

#ifdef __linux__
#include <sched.h>
#endif

int ThreadPool::CoreCount() {
#ifdef __linux__  // unlike the standard library, respects the process's CPU affinity
    cpu_set_t allowed;
    if (sched_getaffinity(0, sizeof allowed, &allowed) == 0) return std::max(1, CPU_COUNT(&allowed));
#endif
    return std::max(1, int(std::thread::hardware_concurrency()));
}

ThreadPool::ThreadPool(int threads) {
    for (int i = 1; i < threads; ++i) m_threads.emplace_back([this] { RunWorker(); });
}

ThreadPool::~ThreadPool() {
    {
        const std::lock_guard lock(m_mutex);
        m_isStopping = true;
    }
    m_begun.notify_all();
    for (std::thread& thread : m_threads) thread.join();
}

void ThreadPool::RunCalls() {
    for (int i = m_next++; i < m_count; i = m_next++) m_call(m_work, i);
}

void ThreadPool::RunWorker() {
    std::unique_lock lock(m_mutex);
    for (uint64_t lastRound = 0;;) {
        m_begun.wait(lock, [&] { return m_isStopping || m_round != lastRound; });
        if (m_isStopping) return;
        lastRound = m_round;
        lock.unlock();
        RunCalls();
        lock.lock();
        if (--m_busy == 0) m_done.notify_one();
    }
}

void ThreadPool::RunOnThreads(int count, const void* work, Call call) {
    m_work = work, m_call = call, m_count = count, m_next = 0;
    if (count <= 1 || m_threads.empty()) return RunCalls();
    {
        const std::lock_guard lock(m_mutex);
        m_busy = int(m_threads.size());
        ++m_round;
    }
    m_begun.notify_all();
    RunCalls();
    std::unique_lock lock(m_mutex);
    m_done.wait(lock, [this] { return m_busy == 0; });
}
