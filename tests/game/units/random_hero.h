#pragma once
#include "base/build_settings.h"
#include "design/goods/shop_tables.h"
#include "design/goods/vip_service.h"
#include "design/units/hero_tables.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

#include <random>

// Gives a hero a random level, clothes and runes, and the player random upgrades and VIP points, which help all heroes.
inline void RandomiseHero(int hero, std::mt19937& random) {
    const auto roll = [&](int below) { return int(random() % unsigned(below)); };
    const BuildSettings& limits = BuildSettings::Instance();
    auto& progress = Profile<Progress>();
    HeroItem& item = *progress.GetHeroItem(hero);
    item.SetUnlocked(true);
    item.SetLevel(1 + roll(limits.limitMaxLevelHero));
    progress.towerUpgrades[size_t(UpgradeType::Hero)].level = roll(6);
    progress.purpleTowerUpgrades[size_t(UpgradeType::Hero)].level = roll(6);
    Profile<Money>().SetVipPoints(VipService::PointsForLevel(float(roll(Tables::vipLevels.Size()))));

    auto& equipment = Profile<HeroEquipment>();
    Rows<HeroSkinData> clothes = Tables::heroSkins.All();
    std::erase_if(clothes, [=](const auto& skin) { return skin->heroId != hero; });
    if (const int skin = roll(int(clothes.size()) + 1); skin > 0) {
        equipment.AddSkin(hero, clothes[size_t(skin) - 1]->skinId);
        equipment.SelectSkin(hero, clothes[size_t(skin) - 1]->skinId);
    }
    const int kinds = 1 + roll(int(RuneType::None));  // with few kinds some runes form sets
    for (int slot = roll(RuneBag::kSlots + 1); slot-- > 0;) {
        const RuneItem rune(RuneType(roll(kinds)), roll(limits.limitMaxStarRune + 1),
                            roll(limits.limitMaxEnhanceRune + 1));
        equipment.Runes().EquipRune(equipment.Runes().AddRune(rune), hero, slot);
    }
}

// Random levels, clothes, runes, skills and upgrades for all heroes, towers and power items of the player.
inline void RandomiseProgress(std::mt19937& random) {
    const auto roll = [&](int below) { return int(random() % unsigned(below)); };
    Progress& progress = Profile<Progress>();
    for (HeroItem* hero : progress.GetHeroes()) {
        RandomiseHero(hero->id, random);
        for (auto* skills : {&hero->passives, &hero->actives})
            for (Skill& skill : *skills) skill.level = roll(BuildSettings::Instance().limitMaxSkillHero + 1);
        hero->actives[0].level = std::max(hero->actives[0].level, 1);  // every hero knows the first skill
    }
    for (auto* tree : {&progress.towerUpgrades, &progress.purpleTowerUpgrades, &progress.powerItemUpgrades})
        for (Upgrade& line : *tree) line.level = roll(Upgrade::MAX_LEVEL + 1);
}
