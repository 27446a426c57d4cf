#include "base_hero_skill_module.h"

#include "battle/battle.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"

void BaseHeroSkillModule::LoadSkills(Node& hero) {
    playerSkills.clear();
    autoSkills.clear();
    for (Component* component : hero.Components())
        if (BaseHeroSkill* skill = component->As<BaseHeroSkill>())
            (skill->skillType == SkillType::CONTROL ? playerSkills : autoSkills).push_back(skill);
}

std::vector<BaseHeroSkill*> BaseHeroSkillModule::AllSkills() const {
    std::vector<BaseHeroSkill*> all(playerSkills.begin(), playerSkills.end());
    all.insert(all.end(), autoSkills.begin(), autoSkills.end());
    return all;
}

BaseHeroSkill* BaseHeroSkillModule::GetSkill(int index) const {
    if (index <= 0) return playerSkills.empty() ? nullptr : playerSkills[0].Get();
    return size_t(index) <= autoSkills.size() ? autoSkills[size_t(index) - 1].Get() : nullptr;
}

BaseHeroSkill* BaseHeroSkillModule::FindReadySkill() const {
    for (BaseHeroSkill* skill : autoSkills)
        if (skill->autoSkillType == AutoSkillType::ACTIVE && skill->CanPlay()) return skill;
    return nullptr;
}

bool BaseHeroSkillModule::TryDodge(const Hit& hit) const {
    for (const auto* skills : {&playerSkills, &autoSkills})
        for (BaseHeroSkill* skill : *skills)
            if (IDodge* dodge = skill->As<IDodge>(); dodge && dodge->TryDodge(hit)) return true;
    return false;
}

bool BaseHeroSkillModule::IsInSkillRange(const Vec3& hero, const Vec3& place) const {
    const BaseHeroSkill* skill = PlayerSkill();
    return !skill || skill->range == 0 || Vec2(place - hero).Length() <= skill->range;
}

Vec3 BaseHeroSkillModule::CastPosition(const Vec3& hero, const Vec3& place) const {
    const BaseHeroSkill* skill = PlayerSkill();
    const Vec2 offset = place - hero;
    const float distance = offset.Length();
    if (!skill || distance <= skill->range) return hero;
    // Slightly inside the range, so that rounding errors cannot leave the hero outside.
    const Vec2 position = Vec2(hero) + offset * ((distance - skill->range * 0.99f) / distance);
    const MapController* map = Battle::Current().map;
    // Not in water, since the hero stays at this position.
    return GroundPosition(map ? map->NearestWalkable(position, place, skill->range) : position);
}
