#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

// Runs jobs on worker threads while the game continues, so that no frame waits for pictures to be painted.
class BackgroundJobs {
public:
    using Completion = std::function<void()>;
    static BackgroundJobs& Get();
    static int MaxThreads();   // leaves one core to the main thread
    static void TrimMemory();  // returns freed memory to the system; for threads that have painted
    // Whether to wait for each picture, so that frames are always complete and the same: for scripts and tests.
    static inline bool isSynchronous = true;

    BackgroundJobs() = default;
    ~BackgroundJobs();  // drops jobs that have not started
    BackgroundJobs(const BackgroundJobs&) = delete;

    // Runs `work` on a worker thread; jobs that can wait run after all others. `work` may return a completion, which
    // RunCompletions calls on the main thread.
    void Post(std::function<Completion()> work, bool canWait = false);
    void RunCompletions(double milliseconds);  // at least one, then until the time is over
    void WaitForAll();                         // also for jobs that completions post
    void CancelPending();                      // drops jobs that have not started and waits for the others
    bool IsIdle() const { return m_unfinished == 0; }

private:
    void RunWorker();
    std::vector<std::thread> m_threads;
    std::mutex m_mutex;
    std::condition_variable m_jobPosted, m_jobCompleted;
    std::deque<std::function<Completion()>> m_pending;
    std::deque<Completion> m_completions;
    int m_unfinished = 0;  // jobs whose completion has not run yet; used only on the main thread
    bool m_isStopping = false;
};
