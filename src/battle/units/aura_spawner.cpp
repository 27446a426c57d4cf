#include "aura_spawner.h"

#include "battle/battle.h"

BaseAura* AuraSpawner::Take(int id) {
    std::erase_if(s_pool, [](const auto& aura) { return !aura; });  // destroyed with an earlier battle
    for (size_t i = 0; i < s_pool.size(); ++i)
        if (BaseAura* aura = s_pool[i]; aura->id == id) {
            s_pool.erase(s_pool.begin() + ptrdiff_t(i));
            aura->GetNode().SetActive(true);
            return aura;
        }
    BaseAura* auraTemplate = World::Get().templates.Get<BaseAura>("Aura/aura_" + std::to_string(id));
    return auraTemplate ? &Instantiate(*auraTemplate, Battle::RootNode()) : nullptr;
}

void AuraSpawner::ReturnAura(BaseAura* aura) {
    if (!aura->GetNode().IsActiveSelf()) return;
    aura->GetNode().Recycle();
    s_pool.push_back(aura);
}
