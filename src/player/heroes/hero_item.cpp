#include "hero_item.h"

#include "accessory.h"
#include "base/build_settings.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"
#include "design/goods/vip_service.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "player/profile.h"
#include "player/progress.h"

void HeroItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("le", level), saved("ex", exp), saved("un", unlock), saved("pa", passives), saved("ac", actives);
    saved.WriteOnly("SortIndex", sortIndex);  // the design decides
}

void HeroItem::InitData() {
    passives = {Skill(0), Skill(1), Skill(2)};
    actives = {Skill(0, 1)};
    level = 1;
}

void HeroItem::InsertData(const BaseItem* stored) {
    BaseItem::InsertData(stored);
    const auto* hero = dynamic_cast<const HeroItem*>(stored);
    if (!hero) return;
    level = std::max(hero->level, 1);
    exp = hero->exp;
    unlock = hero->unlock;
    InsertEach(passives, hero->passives);
    InsertEach(actives, hero->actives);
}

HeroStrength HeroItem::Strength() const {
    const auto row = Tables::heroes[id];
    if (!row) return {};
    HeroProgress progress;
    progress.level = level;
    progress.upgrades = Profile<Progress>().LevelsOf(UpgradeType::Hero);
    if (!actives.empty()) progress.skills[0] = actives[0].level;
    for (size_t i = 1; i < progress.skills.size() && i <= passives.size(); ++i)
        progress.skills[i] = passives[i - 1].level;
    const Runes runes = Profile<Accessory>().Runes().GetHeroRunes(id);
    for (const auto& rune : runes)
        if (auto kind = Tables::runes[rune->id]) progress.runes.push_back({std::move(kind), rune->star, rune->level});
    progress.runeSets = RuneBag::GetRunesBonus(runes);
    progress.vipRespawnTime = VipService::GetRespawnTimeReduce();
    for (const auto& skin : Tables::heroSkins)
        if (skin->heroId == id && skin->skinId == GetSkinSelectedId()) progress.skin = skin;
    return row->StrengthWith(progress);
}

Skill* HeroItem::GetSkill(int index) {
    auto& skills = index == 0 ? actives : passives;
    const size_t place = size_t(index == 0 ? 0 : index - 1);
    return place < skills.size() ? &skills[place] : nullptr;
}

int HeroItem::FreeSkillPoints() const {
    if (!IsUnlock()) return 0;
    int64_t points = level;
    for (const auto* skills : {&actives, &passives})
        for (const Skill& skill : *skills) points -= skill.level;
    return int(std::clamp<int64_t>(points, 0, BuildSettings::Instance().limitMaxLevelHero));
}

void HeroItem::ResetAllLevelSkill() {
    for (Skill& skill : actives) skill.level = 1;
    for (Skill& skill : passives) skill.level = 0;
}

void HeroItem::EnableAllSkill() {
    for (auto* skills : {&passives, &actives})
        for (Skill& skill : *skills) skill.level = 1;
}

void HeroItem::CheckHackSkill() {
    const int limit = BuildSettings::Instance().limitMaxSkillHero;
    const auto clamp = [&](std::vector<Skill>& skills, const std::string& kind) {
        for (size_t i = 0; i < skills.size(); ++i) {
            if (skills[i].level <= limit) continue;
            LogError("Heroes " + kind + " skill is exceed max level, id=" + std::to_string(i) +
                     ", level=" + std::to_string(skills[i].level));
            skills[i].level = limit;
        }
    };
    clamp(passives, "passive");
    clamp(actives, "active");
}

int HeroItem::GetSkinSelectedId() const { return Profile<Accessory>().GetSkinIdCurrent(id); }
bool HeroItem::SetSkinSelect(int skinId) { return Profile<Accessory>().SetSkinIdCurrent(id, skinId); }
bool HeroItem::CheckSkinOwner(int skinId) const { return Profile<Accessory>().CheckSkinOwner(id, skinId); }
bool HeroItem::CheckNewSkin(int skinId) const { return Profile<Accessory>().CheckNewSkin(id, skinId); }
HeroSkin& HeroItem::GetAllSkin() const { return Profile<Accessory>().GetHeroSkin(id); }
