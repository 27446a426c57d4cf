#pragma once
#include "base_skill_hero.h"

#include <deque>

// The pool of what heroes' skills put into the world, by the id in "SkillHeros/skillhero_<id>".
class SkillHeroSpawner : public Component {
public:
    static inline Ref<SkillHeroSpawner> Instance;  // makes itself when the first one is asked for

    // Still switched off: the caller places it, gives it its data and begins it. None for an id without a template.
    template<class T = BaseSkillHero>
    static T* GetSkill(int id) {
        BaseSkillHero* skill = Take(id);
        return skill ? skill->As<T>() : nullptr;
    }
    static void PushSkill(BaseSkillHero* skill);

protected:
    void OnCreate() override { Instance = this; }

private:
    static SkillHeroSpawner& Spawner();
    static BaseSkillHero* Take(int id);
    std::map<int, std::deque<Ref<BaseSkillHero>>> m_pool;
};
