#include "base_data.h"

#include "base/launch.h"
#include "base/start_step.h"
#include "design/goods/rune_item_data.h"
#include "design/units/base_hero_data.h"
#include "design/upgrades/power_up_upgrade_data.h"
#include "table.h"

BaseData& BaseData::Instance() {
    static BaseData data;
    return data;
}

void BaseData::LoadDesignTables(const TextOfKey& text) { static_cast<DesignTables&>(*this) = DesignTables::Load(text); }

static LocalDataType UpgradesOf(PowerType item) {
    switch (item) {
        case PowerType::Frozen:
            return LocalDataType::PowerUpFrozenUpgradeStat;
        case PowerType::HealingWard:
            return LocalDataType::PowerUpHealingUpgradeStat;
        case PowerType::Cobble:
            return LocalDataType::PowerUpCobbleUpgradeStat;
        case PowerType::LandMine:
            return LocalDataType::PowerUpLandMineUpgradeStat;
        default:
            return LocalDataType::PowerUpMeteorUpgradeStat;
    }
}

std::shared_ptr<const DesignRow> BaseData::GetPowerUpUpgradeData(PowerType powerType, int indexItem) const {
    return GetLocalData<DesignRow>(UpgradesOf(powerType), indexItem);
}

std::shared_ptr<const PowerUpItemData> BaseData::GetPowerItem(PowerType type, int upgrades) const {
    const auto plain = GetLocalData<PowerUpItemData>(LocalDataType::Item, int(type));
    if (!plain) return nullptr;
    const auto item = plain->Clone();
    const auto steps = GetAllLocalData<PowerUpUpgradeData>(UpgradesOf(type));
    for (size_t step = 0; step < steps.size() && int(step) < upgrades; ++step) steps[step]->ApplyUpgrade(*item);
    return item;
}

std::shared_ptr<const IUpgradeStarPurpleData> BaseData::GetTowerUpgradePurpleData(UpgradeType type) const {
    return GetLocalData<IUpgradeStarPurpleData>(LocalDataType::UpgradeStarPurple, int(type));
}
std::shared_ptr<const TowerUpgradeData> BaseData::GetTowerUpgradeData(UpgradeType type) const {
    return GetLocalData<TowerUpgradeData>(LocalDataType::TowerUpgrade, int(type));
}

static const StartStep tables(10, "tables", [] {
    BaseData::Instance().LoadDesignTables([](const std::string& key) { return Ui::Get().texts.Get(key); });
});
