#include "effect_spawner.h"

REGISTER_COMPONENT(EffectSpawner)

EffectSpawner& EffectSpawner::Spawner() {
    if (!Instance) Node::Make("Effects").Add<EffectSpawner>();
    return *Instance;
}

BattleEffect* EffectSpawner::Take(int id, Type& type, Cast cast) {
    auto& pool = m_pool[id];
    BattleEffect* effect = nullptr;
    for (size_t i = pool.size(); i > 0 && !effect; --i) {
        const BattleEffect* pooled = pool[i - 1];
        if (pooled) effect = cast(*pooled);
        const bool staysInPool = pooled && (!effect || effect->isSingleton);
        if (!staysInPool) pool.erase(pool.begin() + ptrdiff_t(i - 1));
    }
    if (!effect) effect = Make(id, type, cast);
    if (effect->m_isPooled) ++activeCount;  // false for a singleton in use
    effect->m_isPooled = false;
    effect->duration = effect->m_templateDuration;
    effect->size = 1;
    effect->variant = -1;
    effect->m_isFacingRight = false;
    effect->GetNode().SetActive(true);
    effect->PoolReset();
    return effect;
}

BattleEffect* EffectSpawner::Make(int id, Type& type, Cast cast) {
    const std::string name = "Effects/effect_" + std::to_string(id);
    BattleEffect* effect = nullptr;
    if (World::Get().templates.Has(name))
        if (BattleEffect* original = World::Get().templates.Get<BattleEffect>(name)) {
            effect = cast(Instantiate(*original, &GetNode()));
            if (!effect) LogError(name + " is no " + std::string(type.name));
        }
    if (!effect) effect = cast(Node::Make(name, &GetNode()).Add(type));
    effect->id = id;
    effect->m_templateDuration = effect->duration;
    if (effect->isSingleton) m_pool[id].push_back(effect);
    return effect;
}

void EffectSpawner::ReturnEffect(BattleEffect* effect) {
    if (!effect || effect->m_isPooled) return;
    EffectSpawner& spawner = Spawner();
    if (Effect* picture = effect->m_picture) picture->End();
    effect->m_picture = nullptr;
    effect->m_isPooled = true;
    effect->GetNode().Recycle();
    if (!effect->isSingleton) spawner.m_pool[effect->id].push_back(effect);
    --spawner.activeCount;
}

void EffectSpawner::RemoveAllActive() {
    std::vector<BattleEffect*> all;
    Spawner().GetNode().GetAll(all);
    for (BattleEffect* effect : all)
        if (!effect->m_isPooled) effect->Remove();
}
