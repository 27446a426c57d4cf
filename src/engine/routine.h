#pragma once
#include "scene.h"

#include <coroutine>

namespace Engine {

struct RoutineState;

// The return type of coroutines, member functions that run over several frames: Routine Hero::Reviving(float delay).
// A routine begins to run when it is passed to Component::Start or Routines::Start, or awaited by another routine.
class [[nodiscard]] Routine {
public:
    explicit Routine(RoutineState& state) : m_state(&state) {}
    Routine(Routine&& other) noexcept : m_state(std::exchange(other.m_state, nullptr)) {}
    ~Routine();

private:
    friend class Routines;
    friend struct RoutineState;
    RoutineState* m_state;
};

// Refers to a running routine; null once the routine has ended. Also null in copies of a component, since routines are
// not copied.
class RoutineRef {
public:
    RoutineRef() = default;
    RoutineRef(RoutineState* state) : m_state(state) {}
    RoutineRef(const RoutineRef& other) : m_state(CopyScope::current ? nullptr : other.m_state) {}
    RoutineRef& operator=(const RoutineRef&) = default;
    explicit operator bool() const { return m_state != nullptr; }
    void Stop();  // a routine that stops itself still runs to its next wait

private:
    Ref<RoutineState> m_state;
};

// What a routine can co_await. All but EndOfFrame wait at least until the next frame. They return nothing and hold
// only plain values, because g++ 12 destroys anything else in a co_await expression twice.
struct Wait {
    enum Kind : uint8_t { GameTime, RealTime, Condition, FrameEnd } kind = GameTime;
    float seconds = 0;
    bool (*test)(void*) = nullptr;
    void* testData = nullptr;
};
inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {Wait::FrameEnd}; }
inline Wait Seconds(float game) { return {Wait::GameTime, game}; }
inline Wait RealSeconds(float real) { return {Wait::RealTime, real}; }

template<class F>
struct Until {  // co_await Until([this] { return m_ready; });
    static_assert(std::is_trivially_destructible_v<F>,
                  "capture only numbers, pointers and Refs: g++ 12 destroys other captures twice");
    Until(F f) : test(f) {}
    F test;
};

// A coroutine and how it continues. The compiler requires the functions with names_like_this (a "promise type").
struct RoutineState : Tracked {
    template<class Self, class... Args>
    explicit RoutineState(Self& self, Args&...) {
        auto* target = const_cast<std::remove_cvref_t<Self>*>(&self);
        owner = target;
        if constexpr (std::is_convertible_v<decltype(target), Component*>) Bind(target);
    }
    ~RoutineState();
    void Bind(Component* target);
    bool DependsOn(const Component& target) const;
    using Handle = std::coroutine_handle<RoutineState>;
    Routine get_return_object() { return Routine(*this); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct Return {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle self) noexcept {
                RoutineState* outer = self.promise().outer;
                if (!outer) return std::noop_coroutine();
                self.promise().root->innermost = Handle::from_promise(*outer);
                return Handle::from_promise(*outer);
            }
            void await_resume() noexcept {}
        };
        return Return{};
    }
    void return_void() {}
    void unhandled_exception();

    struct Pause {
        bool await_ready() { return false; }
        void await_suspend(Handle self) { self.promise().root->wait = wait; }
        void await_resume() {}
        Wait wait;
    };
    Pause await_transform(Wait wait) { return {wait}; }
    template<class F>
    struct ConditionPause {
        bool await_ready() { return false; }
        void await_suspend(Handle self) {
            self.promise().root->wait = {Wait::Condition, 0, [](void* f) { return bool((*static_cast<F*>(f))()); },
                                         &test};
        }
        void await_resume() {}
        F test;
    };
    template<class F>
    ConditionPause<F> await_transform(Until<F> until) {
        return {until.test};
    }
    struct Call {
        bool await_ready() { return !inner || Handle::from_promise(*inner).done(); }
        Handle await_suspend(Handle self) {
            inner->outer = &self.promise();
            inner->root = self.promise().root;
            return inner->root->innermost = Handle::from_promise(*inner);
        }
        void await_resume() {}
        RoutineState* inner;
    };
    Call await_transform(Routine& inner) { return {inner.m_state}; }
    void await_transform(Routine&& inner) = delete;  // name it first: Routine walk = WalkingTo(x); co_await walk;

    Ref<void> owner;
    Component* component = nullptr;  // the owner, if it is a component
    RoutineState* root = this;       // the outermost routine, which was passed to Start
    RoutineState* outer = nullptr;   // the routine that awaits this one
    Handle innermost = Handle::from_promise(*this);
    Wait wait;
    double dueTime = 0;
    uint64_t waitStartFrame = 0;
    std::string tag;
    bool isStopped = false, isTagged = false;  // tagged routines continue while the owner is inactive
};

class Routines {
public:
    ~Routines();
    // Runs the routine to its first wait. Does nothing and returns null if the owner's object is inactive.
    RoutineRef Start(Routine routine);
    RoutineRef StartTagged(Routine routine, std::string tag);  // ends with StopTagged or when the owner is destroyed
    void StopTagged(std::string_view tag);
    void StopAll(const Component& owner, bool includeTagged);
    void Stop(RoutineState& routine);
    void Update(bool frameEnd);

private:
    RoutineRef Begin(Routine& routine);
    void Resume(RoutineState& routine);
    void Destroy(RoutineState& routine);
    bool IsDue(const RoutineState& routine, bool frameEnd) const;
    template<class Test>
    void StopIf(const Test& test);
    std::vector<RoutineState*> m_waiting;  // in the order in which they began to wait
    std::vector<RoutineState*> m_running;  // a stack: a routine may start another
};

}  // namespace Engine

// Checks at compile time that routines are members of tracked objects and that their parameters stay valid.
template<class Owner, class... Args>
struct std::coroutine_traits<Engine::Routine, Owner&, Args...> {
    static_assert(std::is_convertible_v<Owner*, const Engine::Tracked*>,
                  "a routine is a member function of a component or service, never a lambda");
    static_assert((!std::is_reference_v<Args> && ...),
                  "a routine takes its parameters by value: a reference would dangle after the first wait");
    static_assert((!std::is_pointer_v<Args> && ...),
                  "a routine takes objects as Ref: a pointer would dangle after the first wait");
    using promise_type = Engine::RoutineState;
};
