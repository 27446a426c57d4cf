#include "hero_strength.h"

#include "accessory.h"
#include "design/base_data.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/vip_service.h"
#include "design/units/base_hero_data.h"
#include "player/base_user.h"
#include "player/progress.h"

void HeroStrength::Update(int heroId) {
    const BaseData& design = BaseData::Instance();
    if (!design.HasLocalData(LocalDataType::Hero)) return;
    Progress& info = Profile<Progress>();
    const auto skins = design.GetAllLocalData<HeroSkinData>(LocalDataType::HERO_SKIN);
    for (int id = std::max(heroId, 0); id < (heroId < 0 ? design.configHero.maxNumberHero : heroId + 1); ++id) {
        const auto row = design.GetLocalData<BaseHeroData>(LocalDataType::Hero, id);
        HeroItem* hero = info.GetHeroItem(id);
        if (!row || !hero) continue;
        HeroProgress progress;
        progress.level = hero->level;
        progress.upgrade = info.GetTowerUpgradeLevel(UpgradeType::Hero);
        progress.purple = info.GetTowerUpgradeStarPurpleLevel(UpgradeType::Hero);
        for (int i = 0; i < kHeroSkills; ++i)
            if (const Skill* skill = hero->GetSkill(i)) progress.skills[size_t(i)] = skill->level;
        const Runes runes = Profile<Accessory>().Runes().GetHeroRunes(id);
        for (const auto& rune : runes)
            if (auto kind = design.GetLocalData<RuneItemData>(LocalDataType::RuneKind, rune->id))
                progress.runes.push_back({std::move(kind), rune->star, rune->level});
        progress.runeSets = RuneBag::GetRunesBonus(runes);
        progress.vipRespawnTime = VipService::GetRespawnTimeReduce();
        const int skinId = Profile<Accessory>().GetSkinIdCurrent(id);
        for (const auto& skin : skins)
            if (skin->heroId == id && skin->skinId == skinId) progress.skin = skin;
        row->UpdateCacheData(progress);
    }
}

void HeroStrength::UpdateAll() {
    Update(-1);
    std::vector<int> powerItems;
    for (const Upgrade& upgrade : Profile<Progress>().powerUpUpgrades) powerItems.push_back(upgrade.level);
    BaseData::Instance().UpgradePowerItems(powerItems);
}
