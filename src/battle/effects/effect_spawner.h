#pragma once
#include "base_effect.h"

#include <unordered_map>

// The pool of effects. An effect is made from the template "Effects/effect_<id>" if there is one, else as a plain
// object of the requested class.
class EffectSpawner : public Component {
public:
    static inline Ref<EffectSpawner> Instance;  // created by the first GetEffect
    int activeCount = 0;

    // Never returns null. Configure the effect, then call its Init. If the template is not of class T, GetEffect logs
    // an error and returns a plain T.
    template<class T = BaseEffect>
    static T* GetEffect(int id) {
        return static_cast<T*>(
            Spawner().Take(id, typeOf<T>, [](const Component& c) -> BaseEffect* { return c.As<T>(); }));
    }
    static void ReturnEffect(BaseEffect* effect);
    static void RemoveAllActive();  // status effects revert their changes

protected:
    void OnCreate() override { Instance = this; }

private:
    using Cast = BaseEffect* (*)(const Component&);
    static EffectSpawner& Spawner();
    BaseEffect* Take(int id, Type& type, Cast cast);
    BaseEffect* Make(int id, Type& type, Cast cast);
    std::unordered_map<int, std::vector<Ref<BaseEffect>>> m_pool;
};
