/*
 * Loads the five power items in a fixed order and records their number.
 */
#include "loaders.h"
#include "power_up_item_data.h"
#include "readers.h"

void LoadPowerItems(DesignTables& tables, const TextOfKey& text) {
    Draft<PowerUpItemData> items;
    // The null pointer only tells the template its type. The item's position gives both file
    // number and text key, so reordering the calls below would pair classes with the wrong files.
    const auto add = [&]<class T>(T*) {
        const std::string number = std::to_string(items.size());
        items.push_back(ReadFirst<T>("PowerUpDataLoader/powerUpItem/" + number));
        items.back()->MyName = text("shop/item_name" + number);
    };
    add((MeteorItemData*)nullptr);
    add((FrozenItemData*)nullptr);
    add((HealingWardItemData*)nullptr);
    add((DedarItemData*)nullptr);
    add((LandMineItemData*)nullptr);
    tables.SetLocalData(items, LocalDataType::Item);
    tables.configItem.MaxNumberItem = int(items.size());
}
