#include "design/loaders.h"
#include "design/readers.h"
#include "power_up_upgrade_data.h"

template<class T>
static Draft<PowerUpUpgradeData> ReadUpgrades(const Table& table) {
    Draft<PowerUpUpgradeData> list;
    for (const Row row : table) list.emplace_back(std::make_shared<T>())->ParseData(row);
    return list;
}

void LoadPowerItems(DesignTables& tables, const TextOfKey& text) {
    Rows<PowerUpItemData> items;
    const auto add = [&]<class Item, class Upgrade>(const Item*, const Upgrade*, LocalDataType upgrades) {
        const std::string number = std::to_string(items.size());
        const auto item = ReadFirst<Item>("PowerUpDataLoader/powerUpItem/" + number);
        item->myName = text("shop/item_name" + number);
        items.push_back(item);
        tables.SetLocalData(ReadChecked("UpgradeDataLoader/powerUpUpgradeStats/" + number, ReadUpgrades<Upgrade>, 5),
                            upgrades);
    };
    using enum LocalDataType;
    add((MeteorItemData*)0, (MeteorUpgradeData*)0, PowerUpMeteorUpgradeStat);
    add((FrozenItemData*)0, (FrozenUpgradeData*)0, PowerUpFrozenUpgradeStat);
    add((HealingWardItemData*)0, (HealingUpgradeData*)0, PowerUpHealingUpgradeStat);
    add((CobbleItemData*)0, (CobbleUpgradeData*)0, PowerUpCobbleUpgradeStat);
    add((LandMineItemData*)0, (LandMineUpgradeData*)0, PowerUpLandMineUpgradeStat);
    tables.SetLocalData(items, Item);
    tables.plainPowerItems = items;
    tables.configItem.maxNumberItem = int(items.size());
}

void DesignTables::UpgradePowerItems(const std::vector<int>& levels) {
    if (plainPowerItems.empty()) return;  // not loaded yet
    using enum LocalDataType;
    const LocalDataType upgrades[] = {PowerUpMeteorUpgradeStat, PowerUpFrozenUpgradeStat, PowerUpHealingUpgradeStat,
                                      PowerUpCobbleUpgradeStat, PowerUpLandMineUpgradeStat};
    Rows<PowerUpItemData> items;
    for (size_t i = 0; i < plainPowerItems.size(); ++i) {
        const auto item = plainPowerItems[i]->Clone();
        const auto steps = GetAllLocalData<PowerUpUpgradeData>(upgrades[i]);
        const size_t bought = i < levels.size() ? size_t(std::max(levels[i], 0)) : 0;
        for (size_t step = 0; step < std::min(bought, steps.size()); ++step) steps[step]->ApplyUpgrade(*item);
        items.push_back(item);
    }
    SetLocalData(items, Item);
}
