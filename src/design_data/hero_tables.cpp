/*
 * Builds the heroes from numbered folders, attaches level-up data, skills and upgrades, and stores
 * them as one table. The upgrade rows must already be in tables.
 */
#include "base_hero_data.h"
#include "loaders.h"
#include "readers.h"
#include "skills/hero_skills.h"
#include "types/upgrade_type.h"

// The null test comes first because the lambda calls ParseData on the skill; the comma then makes
// the lambda return that skill.
static std::shared_ptr<const ISkillData> ReadSkill(int hero, int slot, const std::string& name) {
    const std::shared_ptr<ISkillData> skill = GetSkillHero(HeroType(hero), slot);
    if (!skill) throw TableError(name + ": this hero has no such skill");
    return ReadChecked(name, [&](const Table& table) { return skill->ParseData(table), skill; });
}

void LoadHeroes(DesignTables& tables, const TextOfKey& text) {
    Rows<BaseHeroData> heroes;
    std::string folder;
    // Sets the folder, then tests it, so loading stops at the first missing number: with 0, 1 and
    // 3 present, 3 is not read.
    while (folder = "HeroDataLoader/heroes/" + std::to_string(heroes.size()) + "/",
           Table::Exists(folder + "heroBase")) {
        const int id = int(heroes.size());
        auto hero = ReadFirst<BaseHeroData>(folder + "heroBase");
        hero->levelUpData = ReadFirst<BaseHeroData>(folder + "heroUpgrade");
        for (const std::string& skill : NumberedTables(folder + "heroSkills"))
            hero->skills.push_back(ReadSkill(id, int(hero->skills.size()), skill));
        hero->upgradeUnitData =
            tables.GetLocalData<TowerUpgradeData>(LocalDataType::TowerUpgrade, int(UpgradeType::Hero));
        hero->upgradePurpleData =
            tables.GetLocalData<UpgradeHeroPurpleData>(LocalDataType::UpgradeStarPurple, int(UpgradeType::Hero));
        hero->MyName = text("hero/hero_name" + std::to_string(hero->Id));
        hero->SetTotalStats();
        heroes.push_back(hero);
    }
    // Here folder still names the number at which the loop stopped.
    if (heroes.size() != size_t(HeroType::None))
        throw TableError(Table::folder + "/" + folder + "heroBase.csv: missing");
    tables.SetLocalData(heroes, LocalDataType::Hero);
    tables.configHero.MaxNumberHero = int(heroes.size());
}
