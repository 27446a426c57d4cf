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
    tables.configItem.maxNumberItem = int(items.size());
}
