#include "shop_tables.h"

#include "base/build_settings.h"
#include "vip_service.h"

// In bundle 13 the player chooses the heroes.
static MutableRows<SaleBundleItemData> ReadShopBundles(const Table& table) {
    return ReadItems<SaleBundleItemData>(table, [](int id) -> std::shared_ptr<SaleBundleItemData> {
        return id == 13 ? std::make_shared<SaleBundleSpecialItemData>() : std::make_shared<SaleBundleItemData>();
    });
}

static void AddConditions(MutableRows<SaleBundleItemData>& bundles) {
    ReadChecked("ShopDataLoader/saleBundleCondition", [&](const Table& table) {
        for (const Row row : table) {
            auto condition = std::make_shared<SaleBundleConditionData>();
            condition->ParseData(row);
            if (!condition->CanBeShown())
                row.ThrowError("condition_type", "0 or 2 to 6, since players could not read any other condition");
            const auto id = size_t(row.ReadRequired<int>("item_id"));
            if (id >= bundles.size()) row.ThrowError("item_id", "a bundle of saleBundle.csv");
            bundles[id]->conditions.push_back(condition);
        }
        return 0;
    });
}

const DesignTable<SaleBundleItemData> Tables::shopPacks(
    "ShopDataLoader/saleBundle",
    ReadWithSteps<SaleBundleItemData>(ReadShopBundles, SetItemTypes(ItemType::SaleBundle), AddConditions));

// Each bonus belongs to a level, except for two that all players get.
static void CheckBonuses(const Table& table, const MutableRows<VipLevelData>& levels,
                         const MutableRows<VipBuffItemData>& buffs) {
    for (int id = 0; id < int(buffs.size()); ++id) {
        const auto hasIt = [id](const auto& level) { return std::ranges::count(level->buffsId, id) > 0; };
        if (!VipService::IsLevelIndependent(buffs[size_t(id)]->buffType) && std::ranges::none_of(levels, hasIt))
            table.ThrowError(1, "no level has bonus " + std::to_string(id) + " of vipBuff.csv");
    }
    for (const VipBuffType type : {VipBuffType::BonusFirstByShop, VipBuffType::SpecialOffer})
        if (std::ranges::none_of(buffs, [type](const auto& buff) { return buff->buffType == type; }))
            throw TableError(Table::folder + "/" + Tables::vipBuffs.file + ".csv: no row with buff_type " +
                             std::to_string(int(type)));
}

// Combines the VIP levels with their required points and bonuses from two other files.
static Rows<VipLevelData> ReadVipLevels(const std::string& file) {
    const auto buffs = ReadChecked(Tables::vipBuffs.file, ReadEach<VipBuffItemData>);
    const auto prices = ReadChecked("VipDataLoader/vipPrice", ReadEach<ShopItemData>,
                                    size_t(BuildSettings::Instance().limitNumberVip + 1));
    Table::Open(Tables::vipMineBonuses.file).CheckSize(prices.size() - 1);  // all levels but 0
    const auto levels = ReadChecked(file, [&](const Table& table) {
        for (const Row row : table)
            if (row.ReadRequired<int>("item_buff_id") >= std::ssize(buffs))
                row.ThrowError("item_buff_id", "a row of vipBuff.csv, counted from 0");
        auto list = ReadGroups<VipLevelData>(table, "id");
        if (list.size() != prices.size())
            table.ThrowError(1, "expected " + std::to_string(prices.size()) + " levels as in vipPrice.csv, found " +
                                    std::to_string(list.size()));
        for (size_t level = 0; level < list.size(); ++level)
            if (list[level]->id != int(level)) table.ThrowError(1, "the levels are not in order");
        CheckBonuses(table, list, buffs);
        return list;
    });
    for (size_t i = 0; i < levels.size(); ++i) {
        levels[i]->requiredPoints = prices[i]->price;
        for (const int id : levels[i]->buffsId)
            if (id >= 0) levels[i]->buffs.push_back(buffs[size_t(id)]);
    }
    return {levels.begin(), levels.end()};
}
const DesignTable<VipLevelData> Tables::vipLevels("VipDataLoader/vipStats", ReadVipLevels);
