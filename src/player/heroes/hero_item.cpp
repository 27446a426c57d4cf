#include "hero_item.h"

#include "base/build_settings.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"
#include "design/goods/vip_service.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "hero_equipment.h"
#include "player/profile.h"
#include "player/progress.h"

void HeroItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("le", level), saved("ex", exp), saved("un", unlocked), saved("pa", passives), saved("ac", actives);
    saved.WriteOnly("SortIndex", sortIndex);  // not read back: the design tables decide
}

void HeroItem::InitData() {
    passives = {Skill(0), Skill(1), Skill(2)};
    actives = {Skill(0, 1)};
    level = 1;
}

void HeroItem::ApplyStored(const BaseItem* stored) {
    BaseItem::ApplyStored(stored);
    const auto* hero = dynamic_cast<const HeroItem*>(stored);
    if (!hero) return;
    level = std::max(hero->level, 1);
    exp = hero->exp;
    unlocked = hero->unlocked;
    ApplyStoredEach(passives, hero->passives);
    ApplyStoredEach(actives, hero->actives);
}

HeroStatBreakdown HeroItem::ComputeStats() const {
    const auto row = Tables::heroes[id];
    if (!row) return {};
    HeroProgress progress;
    progress.level = level;
    progress.upgrades = Profile<Progress>().LevelsOf(UpgradeType::Hero);
    if (!actives.empty()) progress.skills[0] = actives[0].level;
    for (size_t i = 1; i < progress.skills.size() && i <= passives.size(); ++i)
        progress.skills[i] = passives[i - 1].level;
    const Runes runes = Profile<HeroEquipment>().Runes().GetHeroRunes(id);
    for (const auto& rune : runes)
        if (auto kind = Tables::runes[rune->id])
            progress.equippedRunes.push_back({std::move(kind), rune->star, rune->level});
    progress.setBonuses = RuneBag::GetSetBonuses(runes);
    progress.vipRespawnTime = VipService::GetRespawnTimeReduction();
    for (const auto& skin : Tables::heroSkins)
        if (skin->heroId == id && skin->skinId == SelectedSkin()) progress.skin = skin;
    return row->ComputeStats(progress);
}

Skill* HeroItem::GetSkill(int index) {
    auto& skills = index == 0 ? actives : passives;
    const size_t place = size_t(index == 0 ? 0 : index - 1);
    return place < skills.size() ? &skills[place] : nullptr;
}

int HeroItem::FreeSkillPoints() const {
    if (!IsUnlocked()) return 0;
    int64_t points = level;
    for (const auto* skills : {&actives, &passives})
        for (const Skill& skill : *skills) points -= skill.level;
    return int(std::clamp<int64_t>(points, 0, BuildSettings::Instance().limitMaxLevelHero));
}

void HeroItem::ResetSkills() {
    for (Skill& skill : actives) skill.level = 1;
    for (Skill& skill : passives) skill.level = 0;
}

void HeroItem::UnlockAllSkills() {
    for (auto* skills : {&passives, &actives})
        for (Skill& skill : *skills) skill.level = 1;
}

void HeroItem::ClampSkillLevels() {
    const int limit = BuildSettings::Instance().limitMaxSkillHero;
    const auto clamp = [&](std::vector<Skill>& skills, const std::string& kind) {
        for (size_t i = 0; i < skills.size(); ++i) {
            if (skills[i].level <= limit) continue;
            LogError("A hero's " + kind + " skill exceeds the level limit, id=" + std::to_string(i) +
                     ", level=" + std::to_string(skills[i].level));
            skills[i].level = limit;
        }
    };
    clamp(passives, "passive");
    clamp(actives, "active");
}

int HeroItem::SelectedSkin() const { return Profile<HeroEquipment>().SelectedSkin(id); }
bool HeroItem::SelectSkin(int skinId) { return Profile<HeroEquipment>().SelectSkin(id, skinId); }
bool HeroItem::OwnsSkin(int skinId) const { return Profile<HeroEquipment>().OwnsSkin(id, skinId); }
bool HeroItem::IsNewSkin(int skinId) const { return Profile<HeroEquipment>().IsNewSkin(id, skinId); }
HeroSkins& HeroItem::GetSkins() const { return Profile<HeroEquipment>().GetSkins(id); }
