#include "routine.h"

#include "log.h"
#include "world.h"

namespace Engine {

Routine::~Routine() {
    if (m_state) RoutineState::Handle::from_promise(*m_state).destroy();
}

void RoutineRef::Stop() {
    if (RoutineState* state = m_state) World::Get().routines.Stop(*state);
}

void RoutineState::Bind(Component* target) {
    component = target;
    ++component->m_routines;
}

RoutineState::~RoutineState() {
    if (component && owner) --component->m_routines;
}

// Is it this component's, or waits for one of this component's?
bool RoutineState::Involves(const Component& target) const {
    for (const RoutineState* state = &innermost.promise(); state; state = state->outer)
        if (state->component == &target) return true;
    return false;
}

void RoutineState::unhandled_exception() {
    Guard("routine", [] { throw; });
}

Routines::~Routines() {
    for (size_t i = 0; i < m_all.size(); ++i)
        if (m_all[i]) End(*std::exchange(m_all[i], nullptr));
}

RoutineRef Routines::Start(Routine routine) {
    const RoutineState& state = *routine.m_state;
    if (state.component && !state.component->GetNode().IsActive()) return {};
    return Begin(routine);
}

RoutineRef Routines::StartTagged(Routine routine, std::string tag) {
    routine.m_state->free = true;
    routine.m_state->tag = std::move(tag);
    return Begin(routine);
}

RoutineRef Routines::Begin(Routine& routine) {
    RoutineState& state = *std::exchange(routine.m_state, nullptr);
    const RoutineRef ref(&state);
    Run(state);
    return ref;
}

void Routines::Run(RoutineState& routine) {
    m_running.push_back(&routine);
    routine.innermost.resume();
    m_running.pop_back();
    if (routine.stopped || RoutineState::Handle::from_promise(routine).done()) return End(routine);
    const Clock& clock = World::Get().clock;
    routine.began = clock.frame;
    routine.due = (routine.wait.moment == Wait::RealTime ? clock.realNow : clock.now) + routine.wait.seconds;
    m_all.push_back(&routine);
}

void Routines::End(RoutineState& routine) { RoutineState::Handle::from_promise(routine).destroy(); }

bool Routines::IsDue(const RoutineState& routine, bool frameEnd) const {
    const Clock& clock = World::Get().clock;
    const Wait& wait = routine.wait;
    if (frameEnd || wait.moment == Wait::FrameEnd) return frameEnd && wait.moment == Wait::FrameEnd;
    if (clock.frame == routine.began) return false;
    if (wait.moment == Wait::Condition) {
        bool met = false;
        Guard("Until", [&] { met = wait.test(wait.testData); });
        return met;
    }
    return (wait.moment == Wait::RealTime ? clock.realNow : clock.now) + kMoment >= routine.due;
}

void Routines::Pass(bool frameEnd) {
    const size_t count = m_all.size();  // what begins to wait now has its turn next time
    for (size_t i = 0; i < count; ++i) {
        RoutineState* routine = m_all[i];
        if (!routine) continue;
        if (!routine->owner) End(*std::exchange(m_all[i], nullptr));
        else if (IsDue(*routine, frameEnd) && m_all[i]) Run(*std::exchange(m_all[i], nullptr));
    }
    std::erase(m_all, nullptr);
}

void Routines::Stop(RoutineState& routine) {
    for (RoutineState* running : m_running)
        if (running == &routine) routine.stopped = true;
    for (auto& waiting : m_all)
        if (waiting == &routine) return End(*std::exchange(waiting, nullptr));
}

template<class Test>
void Routines::StopIf(const Test& test) {
    for (RoutineState* running : m_running)
        if (test(*running)) running->stopped = true;
    for (size_t i = 0; i < m_all.size(); ++i)
        if (m_all[i] && test(*m_all[i])) End(*std::exchange(m_all[i], nullptr));
}

void Routines::StopAll(const Component& owner, bool tagged) {
    if (owner.m_routines)
        StopIf([&](const RoutineState& routine) { return routine.Involves(owner) && (tagged || !routine.free); });
}

void Routines::Kill(std::string_view tag) {
    StopIf([&](const RoutineState& routine) { return routine.free && routine.tag == tag; });
}

}  // namespace Engine
