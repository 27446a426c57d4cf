#pragma once
#include "base_hero_skill.h"

#include <deque>

// The pool of objects that heroes' skills leave on the map, by the id in "SkillHeros/skillhero_<id>".
class HeroSkillSpawner : public Component {
public:
    static inline Ref<HeroSkillSpawner> Instance;  // created on first use

    // Returns an inactive object. The caller sets its position and data and calls Init. Null for an id without a
    // template.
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
