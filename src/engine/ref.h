#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

// Outlives its object, so that references can tell that the object is gone.
struct Slot {
    uint32_t birth = 0;  // changes when the object is destroyed
    uint32_t life = 0;   // changes also when the object goes back to its pool
};
inline constinit Slot noSlot;
inline constinit Slot* slots = &noSlot;

// Base of everything that references and events may point to.
class Tracked {
public:
    uint64_t Id() const { return uint64_t{m_birth} << 32 | m_slot; }  // never given out twice
    bool IsGone() const { return slots[m_slot].birth != m_birth; }    // destroyed, though its memory still stands

protected:
    Tracked();
    Tracked(const Tracked& original);  // a copy is an object of its own
    Tracked& operator=(const Tracked&) noexcept { return *this; }
    ~Tracked();
    void Vanish();                            // every reference reads as absent from now on
    void EndLife() { ++slots[m_slot].life; }  // every LifeRef does

private:
    template<class T, uint32_t Slot::*Stamp>
    friend class BasicRef;
    friend class CopyScope;
    uint32_t m_slot, m_birth;
};

// While a group of objects is copied, references between them are led into the copies.
class CopyScope {
public:
    struct Pair {
        uint32_t from, to;
        ptrdiff_t shift;
    };
    CopyScope() : m_outer(current) { current = this; }
    ~CopyScope() { current = m_outer; }
    void Expect(const Tracked& original, const void* from, const void* to);  // its copy will stand at `to`
    const Pair* Find(uint32_t slot) const;
    static inline constinit thread_local CopyScope* current = nullptr;

private:
    CopyScope* m_outer;
    std::vector<Pair> m_pairs;
};

// A reference that reads as absent once its target is gone. Every field that points to a scene object,
// component or service is one; parameters and locals may be plain pointers.
template<class T, uint32_t Slot::*Stamp>
class BasicRef {
public:
    BasicRef() = default;
    BasicRef(std::nullptr_t) {}
    template<std::convertible_to<T*> Pointer>
    BasicRef(Pointer target) {
        if (target) Point(target, *target);
    }
    BasicRef(T* part, const Tracked& whole) { Point(part, whole); }  // a base class that is not tracked by itself
    BasicRef(const BasicRef& other) : m_target(other.m_target), m_slot(other.m_slot), m_stamp(other.m_stamp) {
        if (CopyScope::current) [[unlikely]]
            FollowCopy();
    }
    BasicRef& operator=(const BasicRef&) = default;

    T* Get() const { return slots[m_slot].*Stamp == m_stamp ? m_target : nullptr; }
    operator T*() const { return Get(); }
    T* operator->() const { return Get(); }
    uint64_t Id() const { return uint64_t{m_stamp} << 32 | m_slot; }

    // Two references are equal when they were made for the same object, gone or not.
    friend bool operator==(const BasicRef& a, const BasicRef& b) {
        return a.m_slot == b.m_slot && a.m_stamp == b.m_stamp;
    }
    friend bool operator==(const BasicRef& a, T* b) { return b ? a == BasicRef(b) : !a.Get(); }
    friend bool operator==(const BasicRef& a, std::nullptr_t) { return !a.Get(); }

private:
    void Point(T* target, const Tracked& tracked) {
        m_target = target;
        m_slot = tracked.m_slot;
        m_stamp = Stamp == &Slot::birth ? tracked.m_birth : slots[m_slot].*Stamp - tracked.IsGone();
    }
    void FollowCopy() {
        const CopyScope::Pair* pair = Get() ? CopyScope::current->Find(m_slot) : nullptr;
        if (!pair) return;
        m_target = (T*)((char*)m_target + pair->shift);
        m_slot = pair->to;
        m_stamp = slots[m_slot].*Stamp;
    }
    T* m_target = nullptr;
    uint32_t m_slot = 0, m_stamp = 0;
};

template<class T>
using Ref = BasicRef<T, &Slot::birth>;  // the object
template<class T>
using LifeRef = BasicRef<T, &Slot::life>;  // the object until it goes back to its pool

}  // namespace Engine
