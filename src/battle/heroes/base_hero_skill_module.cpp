#include "base_hero_skill_module.h"

#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"

void BaseHeroSkillModule::LoadSkill(Node& hero) {
    playerSkills.clear(), ownSkills.clear();
    for (Component* component : hero.Components())
        if (BaseHeroSkill* skill = component->As<BaseHeroSkill>())
            (skill->typeSkill == SkillType::CONTROL ? playerSkills : ownSkills).push_back(skill);
}

std::vector<BaseHeroSkill*> BaseHeroSkillModule::AllSkills() const {
    std::vector<BaseHeroSkill*> all(playerSkills.begin(), playerSkills.end());
    all.insert(all.end(), ownSkills.begin(), ownSkills.end());
    return all;
}

BaseHeroSkill* BaseHeroSkillModule::GetSkill(int index) const {
    if (index <= 0) return playerSkills.empty() ? nullptr : playerSkills[0].Get();
    return size_t(index) <= ownSkills.size() ? ownSkills[size_t(index) - 1].Get() : nullptr;
}

BaseHeroSkill* BaseHeroSkillModule::GetSkillReady() const {
    for (BaseHeroSkill* skill : ownSkills)
        if (skill->myType == AutoSkillType::ACTIVE && skill->CheckCondition()) return skill;
    return nullptr;
}

bool BaseHeroSkillModule::Dodges(const Hit& hit) const {
    for (const auto* skills : {&playerSkills, &ownSkills})
        for (BaseHeroSkill* skill : *skills)
            if (IDodge* one = skill->As<IDodge>(); one && one->Dodges(hit)) return true;
    return false;
}

bool BaseHeroSkillModule::CheckUseSkillInRange(const Vec3& hero, const Vec3& place) const {
    const BaseHeroSkill* skill = GetSkillCurrent();
    return !skill || skill->range == 0 || Vec2(place - hero).Length() <= skill->range;
}

Vec3 BaseHeroSkillModule::GetPointSkill(const Vec3& hero, const Vec3& place) const {
    const BaseHeroSkill* skill = GetSkillCurrent();
    const Vec2 way = place - hero;
    const float distance = way.Length();
    if (!skill || distance <= skill->range) return hero;
    // A little nearer, so that rounding cannot leave him a hair too far away.
    const Vec2 at = Vec2(hero) + way * ((distance - skill->range * 0.99f) / distance);
    const MapController* map = Battle::Now().map;
    return OnGround(map ? map->NearestWalkable(at, place, skill->range) : at);  // he stays there: not in a pond
}
