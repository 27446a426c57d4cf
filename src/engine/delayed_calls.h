#pragma once
#include "scene.h"

namespace Engine {

// Calls in game time, kept per owner. Requests and cancellations take effect at the start of the next
// pass, in the order in which they were made.
class DelayedCalls {
public:
    void Invoke(Component& owner, const Delegate<>& callback, float delay);  // delay <= 0 calls at once
    void InvokeRepeating(Component& owner, const Delegate<>& callback, float delay, float interval);
    void CancelInvoke(Component& owner, const Delegate<>& callback) {
        m_commands.push_back({Cancel, &owner, {callback}});
    }
    void CancelInvoke(Component& owner) { m_commands.push_back({CancelAll, &owner, {}}); }
    void CancelNow(Component& owner);  // also what is due in the running pass: the owner's life has ended
    void Update(float delta);

private:
    struct Call {
        Delegate<> callback;
        float remaining = 0, interval = -1;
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
    std::vector<Owner> m_owners;  // in the order in which they first asked for a call
    std::vector<Command> m_commands;
};

}  // namespace Engine
