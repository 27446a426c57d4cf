#include "delayed_calls.h"

#include "log.h"

namespace Engine {

void DelayedCalls::Invoke(Component& owner, const Delegate<>& callback, float delay) {
    if (owner.IsDestroyed() || !callback) return;
    if (delay > 0) m_commands.push_back({Add, &owner, {callback, delay}});
    else RunGuarded(callback.Name(), callback);
}

void DelayedCalls::InvokeRepeating(Component& owner, const Delegate<>& callback, float delay, float interval) {
    if (!owner.IsDestroyed() && callback)
        m_commands.push_back({Add, &owner, {callback, delay, std::max(interval, 0.0f)}});
}

void DelayedCalls::CancelNow(Component& owner) {
    if (owner.m_callOwnerIndex >= 0)
        for (Call& call : m_owners[size_t(owner.m_callOwnerIndex)].calls) call.callback = {};
    std::erase_if(m_commands, [&](const Command& command) { return command.owner == &owner; });
}

void DelayedCalls::Apply(const Command& command) {
    Component* component = command.owner;
    if (!component || (component->m_callOwnerIndex < 0 && command.kind != Add)) return;
    if (component->m_callOwnerIndex < 0) {
        component->m_callOwnerIndex = int32_t(m_owners.size());
        m_owners.push_back({component, {}});
    }
    auto& calls = m_owners[size_t(component->m_callOwnerIndex)].calls;
    if (command.kind == CancelAll) calls.clear();
    else std::erase_if(calls, [&](const Call& call) { return call.callback == command.call.callback; });
    if (command.kind == Add) calls.push_back(command.call);
}

void DelayedCalls::Update(float delta) {
    for (const Command& command : m_commands) Apply(command);
    m_commands.clear();

    for (Owner& owner : m_owners) {
        for (size_t i = owner.calls.size(); i-- > 0 && owner.component;) {  // newest request first
            Call& call = owner.calls[i];
            call.remaining -= delta;
            if (call.remaining > kTimeTolerance) continue;
            const Delegate<> callback = call.callback;
            if (call.interval < 0 || !callback) owner.calls.erase(owner.calls.begin() + ptrdiff_t(i));
            else call.remaining = call.interval;
            RunGuarded(callback.Name(), callback);
        }
    }

    size_t kept = 0;  // removes owners that were destroyed
    for (Owner& owner : m_owners) {
        if (!owner.component) continue;
        owner.component->m_callOwnerIndex = int32_t(kept);
        if (&owner != &m_owners[kept]) m_owners[kept] = std::move(owner);
        ++kept;
    }
    m_owners.resize(kept);
}

}  // namespace Engine
