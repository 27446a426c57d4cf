#include "base/build_settings.h"
#include "base/types/upgrade_type.h"
#include "base_hero_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/loaders.h"
#include "design/readers.h"
#include "design/skills/hero_skills.h"
#include "design/table_list.h"
#include "trial_hero_data.h"

static std::shared_ptr<const ISkillData> ReadSkill(int hero, int slot, const std::string& name) {
    const std::shared_ptr<ISkillData> skill = GetSkillHero(HeroType(hero), slot);
    if (!skill) throw TableError(name + ": this hero has no such skill");
    return ReadChecked(
        name, [&](const Table& table) { return skill->ParseData(table), skill; },
        size_t(BuildSettings::Instance().limitMaxSkillHero));
}

static void LoadHeroShops(DesignTables& tables) {
    using enum LocalDataType;
    const auto levels = size_t(BuildSettings::Instance().limitMaxLevelHero + 1);
    LoadTables(tables, "HeroDataLoader",
               {{ShopExpHero, "heroExp", Each<ShopItemData>(Typed(ItemType::UpLevelHero)), levels},
                {ShopUnlockHero, "heroUnlock", Each<ShopUnlockHeroItemData>(Typed(ItemType::Hero))}});
    const auto filled = WithoutEmpty(&UnlockHeroSkinItemData::itemList);
    LoadTables(tables, "HeroSkinDataLoader",
               {{HERO_SKIN, "_heroSkinDataCSV", Each<HeroSkinData>()},
                {UNLOCK_HERO_SKIN, "_heroSkinUnlockCSV", Items<UnlockHeroSkinItemData>(filled), 0},
                {UNLOCK_HERO_SKIN_SHOP, "heroSkinShopCSV", Items<UnlockHeroSkinItemData>(filled)}});
    Draft<HeroSkinRaw> looks;
    for (const auto& skin : tables.GetAllLocalData<HeroSkinData>(HERO_SKIN))
        if (skin->skinId) looks.push_back(std::make_shared<HeroSkinRaw>(skin->heroId, skin->skinId));
    std::ranges::sort(looks, {}, [](const auto& look) { return std::pair(look->heroId, look->skinId); });
    tables.SetLocalData(looks, HERO_SKIN_RAW_DATA);

    const auto byId = [](auto& list) { std::ranges::sort(list, {}, [](const auto& trial) { return trial->itemId; }); };
    LoadTables(tables, "TrialHeroDataLoader", {{TrialHero, "trialHero", Groups<TrialHeroData>("item_id", byId)}});
}

void LoadHeroes(DesignTables& tables, const TextOfKey& text) {
    Rows<BaseHeroData> heroes;
    std::string folder;
    const size_t limit = std::min(size_t(BuildSettings::Instance().limitNumberHero), size_t(HeroType::None));
    while (folder = "HeroDataLoader/heroes/" + std::to_string(heroes.size()) + "/",
           heroes.size() < limit && Table::Exists(folder + "heroBase")) {
        const int id = int(heroes.size());
        auto hero = ReadFirst<BaseHeroData>(folder + "heroBase");
        hero->levelUpData = ReadFirst<BaseHeroData>(folder + "heroUpgrade");
        for (const std::string& skill : NumberedTables(folder + "heroSkills"))
            hero->skills.push_back(ReadSkill(id, int(hero->skills.size()), skill));
        hero->upgradeUnitData =
            tables.GetLocalData<TowerUpgradeData>(LocalDataType::TowerUpgrade, int(UpgradeType::Hero));
        hero->upgradePurpleData =
            tables.GetLocalData<UpgradeHeroPurpleData>(LocalDataType::UpgradeStarPurple, int(UpgradeType::Hero));
        hero->myName = text("hero/hero_name" + std::to_string(hero->id));
        heroes.push_back(hero);
    }
    if (heroes.size() != limit) throw TableError(Table::folder + "/" + folder + "heroBase.csv: missing");
    tables.SetLocalData(heroes, LocalDataType::Hero);
    tables.configHero.maxNumberHero = int(heroes.size());
    LoadHeroShops(tables);
}
