#pragma once
#include "base_aura.h"

// The pool of auras, which are made from the templates "Aura/aura_<id>".
class AuraSpawner {
public:
    template<class T>
    static T* GetAura(int id) {  // null, with a log message, if the template is missing
        BaseAura* aura = Take(id);
        return aura ? aura->As<T>() : nullptr;
    }
    static void ReturnAura(BaseAura* aura);

private:
    static BaseAura* Take(int id);
    static inline std::vector<Ref<BaseAura>> s_pool;
};
