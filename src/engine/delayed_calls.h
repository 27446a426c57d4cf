#pragma once
#include "scene.h"

namespace Engine {

// Calls component methods after a delay in game time. Requests and cancellations take effect at the start of the next
// Update, in the order in which they were made.
class DelayedCalls {
public:
    void Invoke(Component& owner, const Delegate<>& callback, float delay);  // a delay of 0 or less calls at once
    void InvokeRepeating(Component& owner, const Delegate<>& callback, float delay, float interval);
    void CancelInvoke(Component& owner, const Delegate<>& callback) {
        m_commands.push_back({Cancel, &owner, {callback}});
    }
    void CancelInvoke(Component& owner) { m_commands.push_back({CancelAll, &owner, {}}); }
    void CancelNow(Component& owner);  // for recycled owners: takes effect at once, even during Update
    void Update(float delta);

private:
    struct Call {
        Delegate<> callback;
        float remaining = 0, interval = -1;  // seconds; a negative interval: a single call
    };
    struct Owner {
        Ref<Component> component;
        std::vector<Call> calls;
    };
    enum Kind { Add, Cancel, CancelAll };
    struct Command {
        Kind kind;
        Ref<Component> owner;
        Call call;
    };
    void Apply(const Command& command);
    std::vector<Owner> m_owners;  // in the order of their first request
    std::vector<Command> m_commands;
};

}  // namespace Engine
