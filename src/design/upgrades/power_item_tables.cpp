#include "base/content_check.h"
#include "design/loaders.h"
#include "upgrade_tables.h"

template<class T>
static void AddPowerItem(Rows<PowerItemData>& items, const TextLookup& text) {
    const std::string number = std::to_string(items.size());
    const auto item = ReadFirst<T>(Tables::powerItems.file + "/" + number);
    item->displayName = text("shop/item_name" + number);
    items.push_back(item);
}

void LoadPowerItems(DesignTables& tables, const TextLookup& text) {
    Rows<PowerItemData> items;
    AddPowerItem<MeteorItemData>(items, text);
    AddPowerItem<FrozenItemData>(items, text);
    AddPowerItem<HealingWardItemData>(items, text);
    AddPowerItem<CobbleItemData>(items, text);
    AddPowerItem<LandMineItemData>(items, text);
    tables.configItem.itemCount = int(items.size());
    Tables::powerItems.SetRows(tables, std::move(items));
}

template<class T>
static std::shared_ptr<const ListRow<PowerItemUpgradeData>> ReadItemUpgrades(const std::string& file) {
    const auto steps = std::make_shared<ListRow<PowerItemUpgradeData>>();
    const auto read = [&](const Table& table) {
        for (const Row row : table) {
            const auto step = std::make_shared<T>();
            step->ParseData(row);
            steps->rows.push_back(step);
        }
        return steps;
    };
    return ReadChecked(file, read, 5);
}
static Rows<ListRow<PowerItemUpgradeData>> ReadUpgrades(const std::string& folder) {
    return {ReadItemUpgrades<MeteorUpgradeData>(folder + "/0"), ReadItemUpgrades<FrozenUpgradeData>(folder + "/1"),
            ReadItemUpgrades<HealingUpgradeData>(folder + "/2"), ReadItemUpgrades<CobbleUpgradeData>(folder + "/3"),
            ReadItemUpgrades<LandMineUpgradeData>(folder + "/4")};
}
const DesignTable<ListRow<PowerItemUpgradeData>> Tables::powerItemUpgrades("UpgradeDataLoader/powerUpUpgradeStats",
                                                                           ReadUpgrades);

std::shared_ptr<const PowerItemData> Tables::UpgradedPowerItem(PowerType type, int upgradeCount) {
    const auto plain = powerItems[int(type)];
    if (!plain) return nullptr;
    const auto item = plain->Clone();
    const Rows<PowerItemUpgradeData>& steps = powerItemUpgrades[int(type)]->rows;
    for (size_t step = 0; step < steps.size() && int(step) < upgradeCount; ++step) steps[step]->ApplyUpgrade(*item);
    return item;
}

// Reports tables of unknown power items. The game would ignore them, since each power item needs its own class.
static const ContentCheck unknownPowerItems("power items", [](ContentCheck::Faults& faults) {
    for (const std::string& folder : {Tables::powerItems.file, Tables::powerItemUpgrades.file})
        for (const std::string& name : Table::Names()) {
            bool isKnown = !name.starts_with(folder + "/");
            for (int item = 0; item < int(PowerType::None); ++item)
                isKnown |= name == folder + "/" + std::to_string(item);
            if (!isKnown) faults.Add("content/tables/" + name + ".csv:1", "the game has no such power item");
        }
});
