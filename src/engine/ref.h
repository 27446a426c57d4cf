#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

// The generation counters of a tracked object. They outlive the object, so that references can tell that it is gone.
struct Slot {
    uint32_t generation = 0;      // changes when the object is destroyed
    uint32_t poolGeneration = 0;  // changes also when the object returns to its pool
};
inline constinit Slot emptySlot;
inline constinit Slot* slots = &emptySlot;

// Base class of everything that a Ref or a Delegate can point to.
class Tracked {
public:
    uint64_t Id() const { return uint64_t{m_generation} << 32 | m_slot; }  // never reused
    bool IsDestroyed() const { return slots[m_slot].generation != m_generation; }

protected:
    Tracked();
    Tracked(const Tracked& original);  // the copy is a new object with its own id
    Tracked& operator=(const Tracked&) noexcept { return *this; }
    ~Tracked();
    void InvalidateRefs();                                           // makes every Ref and PooledRef null
    void InvalidatePooledRefs() { ++slots[m_slot].poolGeneration; }  // makes every PooledRef null

private:
    template<class T, uint32_t Slot::*Counter>
    friend class BasicRef;
    friend class CopyScope;
    uint32_t m_slot, m_generation;
};

// While an object tree is copied, redirects references between its objects to their copies.
class CopyScope {
public:
    struct Mapping {
        uint32_t from, to;
        ptrdiff_t offset;
    };
    CopyScope() : m_outer(current) { current = this; }
    ~CopyScope() { current = m_outer; }
    void AddMapping(const Tracked& original, const void* from, const void* to);  // the copy will be built at `to`
    const Mapping* Find(uint32_t slot) const;
    static inline constinit thread_local CopyScope* current = nullptr;

private:
    CopyScope* m_outer;
    std::vector<Mapping> m_mappings;
};

// A pointer that becomes null when its target is destroyed. Fields must use it to point to scene objects, components
// and services; parameters and locals may be plain pointers.
template<class T, uint32_t Slot::*Counter>
class BasicRef {
public:
    BasicRef() = default;
    BasicRef(std::nullptr_t) {}
    template<std::convertible_to<T*> Pointer>
    BasicRef(Pointer target) {
        if (target) SetTarget(target, *target);
    }
    BasicRef(T* part, const Tracked& whole) { SetTarget(part, whole); }  // for a base class that is not itself tracked
    BasicRef(const BasicRef& other) : m_target(other.m_target), m_slot(other.m_slot), m_generation(other.m_generation) {
        if (CopyScope::current) [[unlikely]]
            RemapToCopy();
    }
    BasicRef& operator=(const BasicRef&) = default;

    T* Get() const { return slots[m_slot].*Counter == m_generation ? m_target : nullptr; }
    operator T*() const { return Get(); }
    T* operator->() const { return Get(); }
    uint64_t Id() const { return uint64_t{m_generation} << 32 | m_slot; }

    // References to the same object are equal, even after it is destroyed. But PooledRefs from before and after a
    // return to the pool differ.
    friend bool operator==(const BasicRef& a, const BasicRef& b) {
        return a.m_slot == b.m_slot && a.m_generation == b.m_generation;
    }
    friend bool operator==(const BasicRef& a, T* b) { return b ? a == BasicRef(b) : !a.Get(); }
    friend bool operator==(const BasicRef& a, std::nullptr_t) { return !a.Get(); }

private:
    void SetTarget(T* target, const Tracked& tracked) {
        m_target = target;
        m_slot = tracked.m_slot;
        // A reference to an object that is already destroyed gets an older generation, which makes it null.
        m_generation =
            Counter == &Slot::generation ? tracked.m_generation : slots[m_slot].*Counter - tracked.IsDestroyed();
    }
    void RemapToCopy() {
        const CopyScope::Mapping* mapping = Get() ? CopyScope::current->Find(m_slot) : nullptr;
        if (!mapping) return;
        m_target = (T*)((char*)m_target + mapping->offset);
        m_slot = mapping->to;
        m_generation = slots[m_slot].*Counter;
    }
    T* m_target = nullptr;
    uint32_t m_slot = 0, m_generation = 0;
};

template<class T>
using Ref = BasicRef<T, &Slot::generation>;  // null once the target is destroyed
template<class T>
using PooledRef = BasicRef<T, &Slot::poolGeneration>;  // null also once the target returns to its pool

}  // namespace Engine
