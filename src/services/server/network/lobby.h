#pragma once
#include "visit.h"

#include <map>
#include <mutex>

// Where connections wait, without a thread, until they can go on. When there are too many, whoever has done nothing for
// the longest time has to go, and when they have said too much, who has said most.
class Lobby {
public:
    Lobby();
    ~Lobby();
    Lobby(const Lobby&) = delete;

    void Enter(std::unique_ptr<Visit> visit);
    std::unique_ptr<Visit> Next();  // one that can go on; none: nobody for a while
    void DismissTheIdle();          // who have all that they asked for
    void Close();                   // nobody waits for the next one any more
    void Open();                    // again
    bool IsClosed() const { return m_isClosed; }

private:
    using Waiting = std::map<uint64_t, std::unique_ptr<Visit>>;  // in the order in which they entered
    std::unique_ptr<Visit> Leave(Waiting::iterator who);
    void DismissTheLate();
    template<class Condition>
    void Dismiss(const Condition& condition);

    const int m_events, m_bell;
    const size_t m_most;
    std::atomic<bool> m_isClosed = false;
    std::mutex m_mutex;
    Waiting m_waiting;
    uint64_t m_entered = 0;
    size_t m_bytes = 0;
    Visit::Clock::time_point m_looked;
};
