#include "hero_skill_spawner.h"

REGISTER_COMPONENT(HeroSkillSpawner)

HeroSkillSpawner& HeroSkillSpawner::Spawner() {
    if (!Instance) Node::Make("HeroSkills").Add<HeroSkillSpawner>();
    return *Instance;
}

BaseHeroSkill* HeroSkillSpawner::Take(int id) {
    if (id < 0) return nullptr;
    auto& pool = Spawner().m_pool[id];
    while (!pool.empty()) {
        BaseHeroSkill* skill = pool.front();
        pool.pop_front();
        if (skill) return skill;
    }
    const Node* original = World::Get().templates.Get("SkillHeros/skillhero_" + std::to_string(id));
    if (!original || !original->Get<BaseHeroSkill>()) return nullptr;
    Node& made = Instantiate(*original, &Spawner().GetNode());
    made.SetActive(false);
    made.Get<BaseHeroSkill>()->id = id;
    return made.Get<BaseHeroSkill>();
}

void HeroSkillSpawner::ReturnSkill(BaseHeroSkill* skill) {
    if (!skill) return;
    auto& pool = Spawner().m_pool[skill->id];
    if (std::any_of(pool.begin(), pool.end(), [&](BaseHeroSkill* other) { return other == skill; })) return;
    skill->GetNode().Recycle();
    pool.push_back(skill);
}
