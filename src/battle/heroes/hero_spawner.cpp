#include "hero_spawner.h"

#include "player/heroes/hero_equipment.h"
#include "player/profile.h"

REGISTER_COMPONENT(HeroSpawner)

HeroSpawner& HeroSpawner::Spawner() {
    if (!Instance) Node::Make("Heroes").Add<HeroSpawner>();
    return *Instance;
}

BaseHero* HeroSpawner::GetHero(int id) {
    HeroSpawner& spawner = Spawner();
    auto& pool = spawner.m_pool;
    const auto found =
        std::find_if(pool.begin(), pool.end(), [&](BaseHero* other) { return other && other->id == id; });
    BaseHero* hero = nullptr;
    if (found != pool.end()) {
        hero = *found;
        pool.erase(found);
    } else {
        const int skin = id < 0 ? 0 : Profile<HeroEquipment>().SelectedSkin(id);
        const std::string name = "Heros/hero_" + std::to_string(id) + "_";
        const Node* original = World::Get().templates.Get(name + std::to_string(skin));
        if (!original) return nullptr;
        Node& made = Instantiate(*original, &spawner.GetNode());
        hero = made.Get<BaseHero>();
        made.SetActive(false);
        hero->id = id;
    }
    spawner.m_active.push_back(hero);
    return hero;
}

void HeroSpawner::ReturnHero(BaseHero* hero) {
    if (!hero) return;
    HeroSpawner& spawner = Spawner();
    std::erase_if(spawner.m_active, [&](BaseHero* other) { return other == hero || !other; });
    hero->GetNode().Recycle();
    hero->isDead = false;
    spawner.m_pool.push_back(hero);
}

BaseHero* HeroSpawner::FindActiveHero(int id) {
    for (BaseHero* hero : Spawner().m_active)
        if (hero && hero->id == id) return hero;
    return nullptr;
}

std::vector<BaseHero*> HeroSpawner::LivingHeroes() {
    std::vector<BaseHero*> living;
    for (BaseHero* hero : Spawner().m_active)
        if (hero && !hero->isDead) living.push_back(hero);
    return living;
}

std::vector<BaseHero*> HeroSpawner::GetOtherHeroes(const BaseHero* hero) {
    std::vector<BaseHero*> others = LivingHeroes();
    std::erase_if(others, [&](const BaseHero* other) { return other->id == hero->id || !other->IsRealHero(); });
    return others;
}
