#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

// Work on threads of its own while the game goes on: pictures are painted there, so that no frame waits for them.
class BackgroundJobs {
public:
    using Completion = std::function<void()>;
    static BackgroundJobs& Get();
    static void TrimMemory();  // after painting, on the thread that did it
    // For pictures that are still being painted. Scripts and tests want each frame whole; a player wants it now.
    static inline bool isSynchronous = true;

    BackgroundJobs() = default;
    ~BackgroundJobs();  // what has not begun is dropped
    BackgroundJobs(const BackgroundJobs&) = delete;

    // `work` runs on one of the threads, before all that can wait. What it returns is called by Deliver, on the game's
    // own.
    void Post(std::function<Completion()> work, bool canWait = false);
    void RunCompletions(double milliseconds);  // what has come back, at least one and until the time is over
    void WaitForAll();                         // waits for all, and for what these send
    void CancelPending();                      // what has not begun; waits for the rest
    bool IsIdle() const { return m_unfinished == 0; }

private:
    void RunWorker();
    std::vector<std::thread> m_threads;
    std::mutex m_mutex;
    std::condition_variable m_jobPosted, m_jobCompleted;
    std::deque<std::function<Completion()>> m_pending;
    std::deque<Completion> m_completions;
    int m_unfinished = 0;  // sent and not yet delivered; only the game's own thread counts
    bool m_isStopping = false;
};
