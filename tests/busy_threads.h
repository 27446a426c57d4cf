#pragma once
#include "picture/background_jobs.h"

#include <atomic>

// Occupies all threads for background jobs, as on a busy device: no picture gets ready before Release().
class BusyThreads {
public:
    BusyThreads() {
        for (int i = 0; i < BackgroundJobs::MaxThreads(); ++i)
            BackgroundJobs::Get().Post([this]() -> BackgroundJobs::Completion {
                ++m_count;
                m_isReleased.wait(false);
                return {};
            });
        while (m_count < BackgroundJobs::MaxThreads()) std::this_thread::yield();  // a late one would take newer jobs
    }
    ~BusyThreads() { Release(); }
    void Release() {
        m_isReleased = true;
        m_isReleased.notify_all();
        BackgroundJobs::Get().WaitForAll();
    }

private:
    std::atomic<int> m_count = 0;
    std::atomic<bool> m_isReleased = false;
};
