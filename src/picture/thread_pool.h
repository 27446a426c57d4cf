#pragma once
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

// Worker threads for short parallel tasks. Waking them takes about 30 µs, a tenth of starting new threads.
class ThreadPool {
public:
    static int CoreCount();  // available to this process
    explicit ThreadPool(int threads = CoreCount());
    ~ThreadPool();
    ThreadPool(const ThreadPool&) = delete;
    int ThreadCount() const { return int(m_threads.size()) + 1; }  // includes the calling thread

    // Calls work(0) to work(count - 1), in any order on all threads, and returns when all calls have finished.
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
