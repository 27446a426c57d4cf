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
    ++component->m_routineCount;
}

RoutineState::~RoutineState() {
    if (component && owner) --component->m_routineCount;
}

// Whether the component owns this routine or any routine that it awaits.
bool RoutineState::DependsOn(const Component& target) const {
    for (const RoutineState* state = &innermost.promise(); state; state = state->outer)
        if (state->component == &target) return true;
    return false;
}

void RoutineState::unhandled_exception() {
    RunGuarded("routine", [] { throw; });
}

Routines::~Routines() {
    for (size_t i = 0; i < m_waiting.size(); ++i)
        if (m_waiting[i]) Destroy(*std::exchange(m_waiting[i], nullptr));
}

RoutineRef Routines::Start(Routine routine) {
    const RoutineState& state = *routine.m_state;
    if (state.component && !state.component->GetNode().IsActive()) return {};
    return Begin(routine);
}

RoutineRef Routines::StartTagged(Routine routine, std::string tag) {
    routine.m_state->isTagged = true;
    routine.m_state->tag = std::move(tag);
    return Begin(routine);
}

RoutineRef Routines::Begin(Routine& routine) {
    RoutineState& state = *std::exchange(routine.m_state, nullptr);
    const RoutineRef ref(&state);
    Resume(state);
    return ref;
}

void Routines::Resume(RoutineState& routine) {
    m_running.push_back(&routine);
    routine.innermost.resume();
    m_running.pop_back();
    if (routine.isStopped || RoutineState::Handle::from_promise(routine).done()) return Destroy(routine);
    const Clock& clock = World::Get().clock;
    routine.waitStartFrame = clock.frame;
    routine.dueTime = (routine.wait.kind == Wait::RealTime ? clock.realNow : clock.now) + routine.wait.seconds;
    m_waiting.push_back(&routine);
}

void Routines::Destroy(RoutineState& routine) { RoutineState::Handle::from_promise(routine).destroy(); }

bool Routines::IsDue(const RoutineState& routine, bool frameEnd) const {
    const Clock& clock = World::Get().clock;
    const Wait& wait = routine.wait;
    if (wait.kind == Wait::FrameEnd) return frameEnd;
    if (frameEnd || clock.frame == routine.waitStartFrame) return false;
    if (wait.kind == Wait::Condition) {
        bool met = false;
        RunGuarded("Until", [&] { met = wait.test(wait.testData); });
        return met;
    }
    return (wait.kind == Wait::RealTime ? clock.realNow : clock.now) + kTimeTolerance >= routine.dueTime;
}

void Routines::Update(bool frameEnd) {
    const size_t count = m_waiting.size();  // routines that begin to wait during this pass are checked in the next
    for (size_t i = 0; i < count; ++i) {
        RoutineState* routine = m_waiting[i];
        if (!routine) continue;
        if (!routine->owner) Destroy(*std::exchange(m_waiting[i], nullptr));
        else if (IsDue(*routine, frameEnd) && m_waiting[i])  // the condition of Until may have stopped the routine
            Resume(*std::exchange(m_waiting[i], nullptr));
    }
    std::erase(m_waiting, nullptr);
}

void Routines::Stop(RoutineState& routine) {
    for (RoutineState* running : m_running)
        if (running == &routine) routine.isStopped = true;
    for (auto& waiting : m_waiting)
        if (waiting == &routine) return Destroy(*std::exchange(waiting, nullptr));
}

template<class Test>
void Routines::StopIf(const Test& test) {
    for (RoutineState* running : m_running)
        if (test(*running)) running->isStopped = true;
    for (size_t i = 0; i < m_waiting.size(); ++i)
        if (m_waiting[i] && test(*m_waiting[i])) Destroy(*std::exchange(m_waiting[i], nullptr));
}

void Routines::StopAll(const Component& owner, bool includeTagged) {
    if (owner.m_routineCount)
        StopIf([&](const RoutineState& routine) {
            return routine.DependsOn(owner) && (includeTagged || !routine.isTagged);
        });
}

void Routines::StopTagged(std::string_view tag) {
    StopIf([&](const RoutineState& routine) { return routine.isTagged && routine.tag == tag; });
}

}  // namespace Engine
