#include "skill_hero_spawner.h"

REGISTER_COMPONENT(SkillHeroSpawner)

SkillHeroSpawner& SkillHeroSpawner::Spawner() {
    if (!Instance) Node::Make("HeroSkills").Add<SkillHeroSpawner>();
    return *Instance;
}

BaseSkillHero* SkillHeroSpawner::Take(int id) {
    if (id < 0) return nullptr;
    auto& waiting = Spawner().m_pool[id];
    while (!waiting.empty()) {
        BaseSkillHero* skill = waiting.front();
        waiting.pop_front();
        if (skill) return skill;
    }
    const Node* original = World::Get().templates.Get("SkillHeros/skillhero_" + std::to_string(id));
    if (!original || !original->Get<BaseSkillHero>()) return nullptr;
    Node& made = Instantiate(*original, &Spawner().GetNode());
    made.SetActive(false);
    made.Get<BaseSkillHero>()->id = id;
    return made.Get<BaseSkillHero>();
}

void SkillHeroSpawner::PushSkill(BaseSkillHero* skill) {
    if (!skill) return;
    auto& waiting = Spawner().m_pool[skill->id];
    if (std::any_of(waiting.begin(), waiting.end(), [&](BaseSkillHero* other) { return other == skill; })) return;
    skill->GetNode().Recycle();
    waiting.push_back(skill);
}
