#pragma once
#include "battle_effect.h"

#include <unordered_map>

// The pool of effects. An effect is made from the template "Effects/effect_<id>" if there is one, else as a plain
// object of the requested class.
class EffectSpawner : public Component {
public:
    static inline Ref<EffectSpawner> Instance;  // created by the first GetEffect
    int activeCount = 0;

    // Never returns null. Configure the effect, then call its Init. If the template is not of class T, GetEffect logs
    // an error and returns a plain T.
    template<class T = BattleEffect>
    static T* GetEffect(int id) {
        return static_cast<T*>(
            Spawner().Take(id, typeOf<T>, [](const Component& c) -> BattleEffect* { return c.As<T>(); }));
    }
    static void ReturnEffect(BattleEffect* effect);
    static void RemoveAllActive();  // status effects revert their changes

protected:
    void OnCreate() override { Instance = this; }

private:
    using Cast = BattleEffect* (*)(const Component&);
    static EffectSpawner& Spawner();
    BattleEffect* Take(int id, Type& type, Cast cast);
    BattleEffect* Make(int id, Type& type, Cast cast);
    std::unordered_map<int, std::vector<Ref<BattleEffect>>> m_pool;
};
