#include "hero_tables.h"

#include "base/build_settings.h"
#include "base/types/upgrade_type.h"
#include "design/config_statics.h"
#include "design/loaders.h"
#include "design/skills/hero_skills.h"
#include "design/upgrades/upgrade_tables.h"

static std::shared_ptr<const ISkillData> ReadSkill(int hero, int slot, const std::string& name) {
    const std::shared_ptr<ISkillData> skill = MakeHeroSkill(HeroType(hero), slot);
    if (!skill) throw TableError(name + ": this hero has no such skill");
    const auto read = [&](const Table& table) {
        skill->ParseData(table);
        return skill;
    };
    return ReadChecked(name, read, size_t(BuildSettings::Instance().limitMaxSkillHero));
}

static Rows<UnlockableSkin> ReadUnlockableSkins(const std::string& file) {
    Rows<UnlockableSkin> skins;
    for (const auto& skin : ReadChecked(file, ReadEach<HeroSkinData>))
        if (skin->skinId) skins.push_back(std::make_shared<UnlockableSkin>(skin->heroId, skin->skinId));
    std::ranges::sort(skins, {}, [](const auto& skin) { return std::pair(skin->heroId, skin->skinId); });
    return skins;
}
const DesignTable<UnlockableSkin> Tables::unlockableSkins("HeroSkinDataLoader/_heroSkinDataCSV", ReadUnlockableSkins);

static void SortByDay(MutableRows<TrialHeroData>& trials) {
    std::ranges::sort(trials, {}, [](const auto& trial) { return trial->itemId; });
}
const DesignTable<TrialHeroData> Tables::trialHeroes("TrialHeroDataLoader/trialHero",
                                                     GroupsBy<TrialHeroData>("item_id", SortByDay),
                                                     ConfigStatics::TRIAL_HERO_DAYS);

void LoadHeroes(DesignTables& tables, const TextLookup& text) {
    Rows<BaseHeroData> heroes;
    const auto heroFolder = [](size_t hero) { return "HeroDataLoader/heroes/" + std::to_string(hero) + "/"; };
    const size_t limit = std::min(size_t(BuildSettings::Instance().limitNumberHero), size_t(HeroType::None));
    while (heroes.size() < limit && Table::Exists(heroFolder(heroes.size()) + "heroBase")) {
        const int id = int(heroes.size());
        const std::string folder = heroFolder(heroes.size());
        auto hero = ReadFirst<BaseHeroData>(folder + "heroBase");
        hero->levelUpData = ReadFirst<BaseHeroData>(folder + "heroUpgrade");
        for (const std::string& skill : NumberedTables(folder + "heroSkills"))
            hero->skills.push_back(ReadSkill(id, int(hero->skills.size()), skill));
        Tables::silverUpgrades.Read(tables, int(UpgradeType::Hero), hero->upgradeUnitData);
        Tables::purpleUpgrades.Read(tables, int(UpgradeType::Hero), hero->upgradePurpleData);
        hero->displayName = text("hero/hero_name" + std::to_string(hero->id));
        heroes.push_back(hero);
    }
    if (heroes.size() != limit)
        throw TableError(Table::folder + "/" + heroFolder(heroes.size()) + "heroBase.csv: missing");
    tables.configHero.heroCount = int(heroes.size());
    Tables::heroes.SetRows(tables, std::move(heroes));
}
