#include "base_data.h"

#include "base/launch.h"
#include "base/start_step.h"
#include "base_hero_data.h"
#include "player/accessory.h"
#include "player/base_user.h"
#include "player/info.h"
#include "player/vip_service.h"
#include "rune_item_data.h"
#include "table.h"

BaseData& BaseData::Instance() {
    static BaseData data;
    return data;
}

void BaseData::LoadDesignTables(const TextOfKey& text) { static_cast<DesignTables&>(*this) = DesignTables::Load(text); }

int BaseData::GetNumberQuest() const {
    if (!HasLocalData(LocalDataType::QuestNormal)) return 0;
    const int count = GetNumberFromMap(LocalDataType::QuestNormal);
    const auto last = count > 0 ? GetLocalData<BaseItemData>(LocalDataType::QuestNormal, count - 1) : nullptr;
    return last ? last->Id + 1 : 0;
}

std::shared_ptr<const DesignRow> BaseData::GetPowerUpUpgradeData(PowerType powerType, int indexItem) const {
    const auto table = [&] {
        switch (powerType) {
            case PowerType::Frozen:
                return LocalDataType::PowerUpFrozenUpgradeStat;
            case PowerType::HealingWard:
                return LocalDataType::PowerUpHealingUpgradeStat;
            case PowerType::Dedar:
                return LocalDataType::PowerUpDedarUpgradeStat;
            case PowerType::LandMine:
                return LocalDataType::PowerUpLandMineUpgradeStat;
            default:
                return LocalDataType::PowerUpMeteorUpgradeStat;
        }
    }();
    return GetLocalData<DesignRow>(table, indexItem);
}

std::shared_ptr<const IUpgradeStarPurpleData> BaseData::GetTowerUpgradePurpleData(UpgradeType type) const {
    return GetLocalData<IUpgradeStarPurpleData>(LocalDataType::UpgradeStarPurple, int(type));
}
std::shared_ptr<const TowerUpgradeData> BaseData::GetTowerUpgradeData(UpgradeType type) const {
    return GetLocalData<TowerUpgradeData>(LocalDataType::TowerUpgrade, int(type));
}

void BaseData::UpdateCacheHero(int heroId) {
    if (!HasLocalData(LocalDataType::Hero)) return;
    Info& info = Profile<Info>();
    const auto skins = GetAllLocalData<HeroSkinData>(LocalDataType::HERO_SKIN);
    for (int id = std::max(heroId, 0); id < (heroId < 0 ? configHero.MaxNumberHero : heroId + 1); ++id) {
        const auto row = GetLocalData<BaseHeroData>(LocalDataType::Hero, id);
        HeroItem* hero = info.GetHeroItem(id);
        if (!row || !hero) continue;
        HeroProgress progress;
        progress.level = hero->Level;
        progress.upgrade = info.GetTowerUpgradeLevel(UpgradeType::Hero);
        progress.purple = info.GetTowerUpgradeStarPurpleLevel(UpgradeType::Hero);
        for (int i = 0; i < kHeroSkills; ++i)
            if (const Skill* skill = hero->GetSkill(i)) progress.skills[size_t(i)] = skill->level;
        const Data::Runes runes = Profile<Accessory>().RuneData().GetHeroRunes(id);
        for (const auto& rune : runes)
            if (auto kind = GetLocalData<RuneItemData>(LocalDataType::RuneItem, rune->Id))
                progress.runes.push_back({std::move(kind), rune->Star, rune->Level});
        progress.runeSets = Data::RuneData::GetRunesBonus(runes);
        progress.vipRespawnTime = VipService::GetRespawnTimeReduce();
        const int skinId = Profile<Accessory>().GetSkinIdCurrent(id);
        for (const auto& skin : skins)
            if (skin->heroId == id && skin->skinId == skinId) progress.skin = skin;
        row->UpdateCacheData(progress);
    }
}

void BaseData::ApplyUpgrades() {
    UpdateCacheHero(-1);
    std::vector<int> powerItems;
    for (const Upgrade& upgrade : Profile<Info>().PowerUpUpgrades) powerItems.push_back(upgrade.Level);
    UpgradePowerItems(powerItems);
}

static const StartStep tables(10, "tables", [] {
    BaseData::Instance().LoadDesignTables([](const std::string& key) { return Ui::Get().texts.Get(key); });
});
