#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

// Work on threads of its own while the game goes on: pictures are painted there, so that no frame waits for them.
class Errands {
public:
    using Delivery = std::function<void()>;
    static Errands& Get();
    static void GiveMemoryBack();  // after painting, on the thread that did it
    // For pictures that are still being painted. Scripts and tests want each frame whole; a player wants it now.
    static inline bool waits = true;

    Errands() = default;
    ~Errands();  // what has not begun is dropped
    Errands(const Errands&) = delete;

    // `work` runs on one of the threads, before all that can wait. What it returns is called by Deliver, on the game's
    // own.
    void Send(std::function<Delivery()> work, bool canWait = false);
    void Deliver(double milliseconds);  // what has come back, at least one and until the time is over
    void Finish();                      // waits for all, and for what these send
    void Drop();                        // what has not begun; waits for the rest
    bool AreAllBack() const { return m_out == 0; }

private:
    void Run();
    std::vector<std::thread> m_threads;
    std::mutex m_mutex;
    std::condition_variable m_sent, m_returned;
    std::deque<std::function<Delivery()>> m_waiting;
    std::deque<Delivery> m_back;
    int m_out = 0;  // sent and not yet delivered; only the game's own thread counts
    bool m_isOver = false;
};
