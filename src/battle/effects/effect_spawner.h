#pragma once
#include "base_effect.h"

#include <unordered_map>

// The pool of effects. An id with rules of its own has a template, "Effects/effect_<id>"; every other one is a plain
// one of the class that is asked for.
class EffectSpawner : public Component {
public:
    static inline Ref<EffectSpawner> Instance;  // makes itself when the first effect is asked for
    int activeCount = 0;                        // in use

    // Ready for a new use, never absent. Set it up, then call its Init. An effect of another class than the one asked
    // for is told in the log, and a plain one of that class stands in.
    template<class T = BaseEffect>
    static T* GetEffect(int id) {
        return static_cast<T*>(
            Spawner().Take(id, typeOf<T>, [](const Component& c) -> BaseEffect* { return c.As<T>(); }));
    }
    static void ReturnEffect(BaseEffect* effect);
    static void RemoveAllActive();  // timed ones take back what they changed

protected:
    void OnCreate() override { Instance = this; }

private:
    using Cast = BaseEffect* (*)(const Component&);
    static EffectSpawner& Spawner();
    BaseEffect* Take(int id, Type& type, Cast cast);
    BaseEffect* Make(int id, Type& type, Cast cast);
    std::unordered_map<int, std::vector<Ref<BaseEffect>>> m_pool;
};
