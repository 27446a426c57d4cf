#pragma once
#include "log.h"
#include "ref.h"

#include <string_view>
#include <utility>

namespace Engine {

// A method used as an event handler. The address of this object identifies the method: function addresses cannot,
// since linkers may fold functions with equal code into one.
template<class... Args>
struct MethodInfo {
    void (*call)(void* object, Args... args);
    std::string_view name;
};
template<auto Method>
constexpr std::string_view MethodName() {  // "Hero::Attack", for logs
    const std::string_view text = __PRETTY_FUNCTION__;
    const size_t start = text.find("Method = &") + 10;
    return text.substr(start, text.find_first_of(";]", start) - start);
}

template<class>
struct MethodTraits;
template<class C, class R, class... Args>
struct MethodTraits<R (C::*)(Args...)> {
    using Class = C;
    template<auto Method>
    static void Call(void* object, Args... args) {
        (static_cast<C*>(object)->*Method)(std::forward<Args>(args)...);
    }
    template<auto Method>
    static inline constinit MethodInfo<Args...> info{&Call<Method>, MethodName<Method>()};
    template<template<class...> class To>
    using WithArgs = To<Args...>;
};
template<class C, class R, class... Args>
struct MethodTraits<R (C::*)(Args...) const> : MethodTraits<R (C::*)(Args...)> {};

// An object and one of its methods. Comparable, never allocates, does nothing once the object is destroyed.
template<class... Args>
class Delegate {
public:
    Delegate() = default;
    explicit operator bool() const { return m_target.Get(); }
    void operator()(Args... args) const {
        if (void* target = m_target.Get()) m_method->call(target, std::forward<Args>(args)...);
    }
    friend bool operator==(const Delegate& a, const Delegate& b) {
        return a.m_target == b.m_target && a.m_method == b.m_method;
    }
    std::string_view Name() const { return m_method ? m_method->name : "nothing"; }

private:
    template<auto Method, class T>
    friend auto Bind(T* target);
    Ref<void> m_target;
    const MethodInfo<Args...>* m_method = nullptr;
};

template<auto Method, class T>
auto Bind(T* target) {
    using Traits = MethodTraits<decltype(Method)>;
    typename Traits::template WithArgs<Delegate> delegate;
    if (target) delegate.m_target = {static_cast<typename Traits::Class*>(target), *target};
    delegate.m_method = &Traits::template info<Method>;
    return delegate;
}

// A list of handlers, called in the order in which they were added. Changes during a raise take effect with the next
// raise. Handlers of destroyed objects are skipped and later removed. A copy of an event starts empty.
template<class... Args>
class Event {
public:
    using Handler = Delegate<Args...>;
    Event() = default;
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }
    ~Event() { Clear(); }

    template<auto Method, class T>
    void Add(T* target) {
        Add(Bind<Method>(target));
    }
    template<auto Method, class T>
    void Remove(T* target) {
        Remove(Bind<Method>(target));
    }
    template<auto Method, class T>
    void Set(T* target) {  // replaces all handlers
        Clear();
        Add<Method>(target);
    }

    void Add(const Handler& handler) {
        auto& handlers = WritableHandlers();
        if (handlers.size() == handlers.capacity()) std::erase_if(handlers, [](const Handler& old) { return !old; });
        handlers.push_back(handler);
    }
    void Remove(const Handler& handler) {  // removes the last equal handler, if any
        if (!m_list) return;
        auto& handlers = WritableHandlers();
        for (size_t i = handlers.size(); i-- > 0;)
            if (handlers[i] == handler) return void(handlers.erase(handlers.begin() + ptrdiff_t(i)));
    }
    void Clear() { Release(std::exchange(m_list, nullptr)); }
    bool IsEmpty() const { return !m_list || m_list->handlers.empty(); }

    // Stops at a handler's exception and passes it to the caller.
    void Raise(Args... args) const {
        if (!m_list) return;
        const ListRef hold(m_list);
        for (const Handler& handler : hold.list->handlers) handler(args...);
    }
    // Logs a handler's exception and calls the remaining handlers: for events that connect independent features.
    void RaiseGuarded(Args... args) const {
        if (!m_list) return;
        const ListRef hold(m_list);
        for (const Handler& handler : hold.list->handlers) RunGuarded(handler.Name(), [&] { handler(args...); });
    }

private:
    struct List {
        std::vector<Handler> handlers;
        int referenceCount = 1;
    };
    struct ListRef {  // keeps the list alive during a raise
        List* list;
        explicit ListRef(List* l) : list(l) { ++list->referenceCount; }
        ~ListRef() { Release(list); }
    };
    static void Release(List* list) {
        if (list && !--list->referenceCount) delete list;
    }
    std::vector<Handler>& WritableHandlers() {  // copies the list first if a raise is using it
        if (!m_list) m_list = new List;
        else if (m_list->referenceCount > 1) {
            List* copy = new List{m_list->handlers};
            Release(m_list);
            m_list = copy;
        }
        return m_list->handlers;
    }
    List* m_list = nullptr;
};

// Wraps a lambda for one-time callbacks, such as the answer to a popup or a request. It does nothing once the owner
// is destroyed: Popups::Ask(text, WhileAlive(this, [this, id](bool yes) { if (yes) Buy(id); }));
template<class T, class F>
auto WhileAlive(T* owner, F call) {
    return [ref = Ref<T>(owner), call](auto&&... args) {
        if (ref) call(std::forward<decltype(args)>(args)...);
    };
}

}  // namespace Engine
