#pragma once
#include "base_aura.h"

// The pool of auras, by the templates "Aura/aura_<id>".
class AuraSpawner {
public:
    template<class T>
    static T* GetAura(int id) {  // none, with a log line, when there is no such template
        BaseAura* aura = Take(id);
        return aura ? aura->As<T>() : nullptr;
    }
    static void ReturnAura(BaseAura* aura);

private:
    static BaseAura* Take(int id);
    static inline std::vector<Ref<BaseAura>> s_pool;
};
