#pragma once
#include "base_hero_skill.h"

#include <deque>

// The pool of what heroes' skills put into the world, by the id in "SkillHeros/skillhero_<id>".
class HeroSkillSpawner : public Component {
public:
    static inline Ref<HeroSkillSpawner> Instance;  // makes itself when the first one is asked for

    // Still switched off: the caller places it, gives it its data and begins it. None for an id without a template.
    template<class T = BaseHeroSkill>
    static T* GetSkill(int id) {
        BaseHeroSkill* skill = Take(id);
        return skill ? skill->As<T>() : nullptr;
    }
    static void ReturnSkill(BaseHeroSkill* skill);

protected:
    void OnCreate() override { Instance = this; }

private:
    static HeroSkillSpawner& Spawner();
    static BaseHeroSkill* Take(int id);
    std::map<int, std::deque<Ref<BaseHeroSkill>>> m_pool;
};
