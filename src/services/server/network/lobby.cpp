#include "lobby.h"

#include <sys/epoll.h>
#include <sys/eventfd.h>
#include <sys/resource.h>

#include <algorithm>

using namespace std::chrono_literals;

static constexpr rlim_t kMost = 4000;
static constexpr size_t kMostBytes = 1 << 26;  // of requests and answers that are on their way

// The system gives a program only so many open files, and the database needs some, too.
static rlim_t MakeRoom() {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    return std::min(kMost, files.rlim_cur / 2);
}

Lobby::Lobby()
    : m_events(epoll_create1(EPOLL_CLOEXEC)), m_bell(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)), m_most(MakeRoom()) {
    epoll_event event{EPOLLIN, {}};
    if (epoll_ctl(m_events, EPOLL_CTL_ADD, m_bell, &event) != 0) throw std::runtime_error("Nobody can wait");
}
Lobby::~Lobby() { close(m_events), close(m_bell); }

void Lobby::Enter(std::unique_ptr<Visit> visit) {
    const std::lock_guard lock(m_mutex);
    const uint32_t awaited = visit->Awaited();
    epoll_event event{awaited | EPOLLONESHOT, {}};
    event.data.u64 = ++m_entered;
    const int socket = visit->socket();
    m_bytes += visit->CountBytes();
    m_waiting.emplace(m_entered, std::move(visit));
    if (awaited && epoll_ctl(m_events, EPOLL_CTL_MOD, socket, &event) != 0)
        epoll_ctl(m_events, EPOLL_CTL_ADD, socket, &event);
    if (m_waiting.size() > m_most) Leave(m_waiting.begin());
    const auto size = [](const auto& one) { return one.second->CountBytes(); };
    while (m_bytes > kMostBytes) Leave(std::ranges::max_element(m_waiting, {}, size));
}

std::unique_ptr<Visit> Lobby::Next() {
    constexpr int kLookMs = 1000;
    epoll_event event{};
    const int count = epoll_wait(m_events, &event, 1, kLookMs);
    const std::lock_guard lock(m_mutex);
    DismissTheLate();
    const auto found = m_waiting.find(event.data.u64);
    return count == 1 && found != m_waiting.end() ? Leave(found) : nullptr;
}

void Lobby::DismissTheLate() {
    const auto now = Visit::Clock::now();
    if (now < m_looked + 100ms) return;
    m_looked = now;
    Dismiss([now](const Visit& visit) { return visit.IsDone(now); });
}

void Lobby::DismissTheIdle() {
    const std::lock_guard lock(m_mutex);
    Dismiss([](const Visit& visit) { return visit.IsIdle(); });
}

template<class Condition>
void Lobby::Dismiss(const Condition& condition) {
    for (auto who = m_waiting.begin(); who != m_waiting.end();) {
        const auto next = std::next(who);
        if (condition(*who->second)) Leave(who);
        who = next;
    }
}

std::unique_ptr<Visit> Lobby::Leave(Waiting::iterator who) {
    m_bytes -= who->second->CountBytes();
    return std::move(m_waiting.extract(who).mapped());
}

void Lobby::Open() {
    m_isClosed = false;
    eventfd_t rung;
    eventfd_read(m_bell, &rung);
}

void Lobby::Close() {
    m_isClosed = true;
    eventfd_write(m_bell, 1);
}
