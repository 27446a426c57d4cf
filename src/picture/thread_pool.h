#pragma once
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

// Threads that wait to share out short pieces of work: waking them takes some 30 µs, making new ones ten times that.
class ThreadPool {
public:
    static int CoreCount();  // that this process may use
    explicit ThreadPool(int threads = CoreCount());
    ~ThreadPool();
    ThreadPool(const ThreadPool&) = delete;
    int ThreadCount() const { return int(m_threads.size()) + 1; }

    // Calls work(0) to work(count - 1), in any order and on all threads, and returns when all are done.
    template<class F>
    void RunParallel(int count, const F& work) {
        RunOnThreads(count, &work, [](const void* function, int index) { (*static_cast<const F*>(function))(index); });
    }

private:
    using Call = void (*)(const void*, int);
    void RunOnThreads(int count, const void* work, Call call);
    void RunCalls();
    void RunWorker();

    std::vector<std::thread> m_threads;
    std::mutex m_mutex;
    std::condition_variable m_begun, m_done;
    const void* m_work = nullptr;
    Call m_call = nullptr;
    int m_count = 0, m_busy = 0;
    std::atomic<int> m_next = 0;
    uint64_t m_round = 0;
    bool m_isStopping = false;
};
