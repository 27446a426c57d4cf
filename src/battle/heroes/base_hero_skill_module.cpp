#include "base_hero_skill_module.h"

#include "battle/battle.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"

void BaseHeroSkillModule::LoadSkills(Node& hero) {
    m_playerSkill = nullptr;
    autoSkills.clear();
    for (Component* component : hero.Components()) {
        BaseHeroSkill* skill = component->As<BaseHeroSkill>();
        if (!skill) continue;
        if (skill->skillType == SkillType::CONTROL) m_playerSkill = skill;
        else autoSkills.push_back(skill);
        skill->index = skill == m_playerSkill ? 0 : int(autoSkills.size());
    }
}

std::vector<BaseHeroSkill*> BaseHeroSkillModule::AllSkills() const {
    std::vector<BaseHeroSkill*> all(autoSkills.begin(), autoSkills.end());
    if (m_playerSkill) all.insert(all.begin(), m_playerSkill.Get());
    return all;
}

BaseHeroSkill* BaseHeroSkillModule::GetSkill(int index) const {
    if (index == 0) return m_playerSkill;
    return size_t(index) <= autoSkills.size() ? autoSkills[size_t(index) - 1].Get() : nullptr;
}

BaseHeroSkill* BaseHeroSkillModule::FindReadySkill() const {
    for (BaseHeroSkill* skill : autoSkills)
        if (skill->autoSkillType == AutoSkillType::ACTIVE && skill->CanPlay()) return skill;
    return nullptr;
}

bool BaseHeroSkillModule::TryDodge(const Hit& hit) const {
    const auto dodges = [&](BaseHeroSkill* skill) {
        IDodge* dodge = skill ? skill->As<IDodge>() : nullptr;
        return dodge && dodge->TryDodge(hit);
    };
    return dodges(m_playerSkill) || std::ranges::any_of(autoSkills, dodges);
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
