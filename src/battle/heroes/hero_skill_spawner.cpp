#include "hero_skill_spawner.h"

REGISTER_COMPONENT(HeroSkillSpawner)

HeroSkillSpawner& HeroSkillSpawner::Spawner() {
    if (!Instance) Node::Make("HeroSkills").Add<HeroSkillSpawner>();
    return *Instance;
}

BaseHeroSkill* HeroSkillSpawner::Take(int id) {
    if (id < 0) return nullptr;
    auto& waiting = Spawner().m_pool[id];
    while (!waiting.empty()) {
        BaseHeroSkill* skill = waiting.front();
        waiting.pop_front();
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
    auto& waiting = Spawner().m_pool[skill->id];
    if (std::any_of(waiting.begin(), waiting.end(), [&](BaseHeroSkill* other) { return other == skill; })) return;
    skill->GetNode().Recycle();
    waiting.push_back(skill);
}
