#include "rune_summon_data.h"

#include "base/build_settings.h"
#include "design/table.h"

void RuneSummonItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.ReadList("rate", Rates);
    ReadItem(row, "item_chance", ItemChange);
    ReadItem(row, "expand", ExpandSpent);
    ReadItem(row, "expand_number", ExpandReward);
    row.Read("expand_increment", expand_increment);
    ReadItem(row, "item_unlock_set_3", ItemUnlockSet3);
    ReadItem(row, "item_unlock_set_4", ItemUnlockSet4);
    ReadItem(row, "item_unlock_set_5", ItemUnlockSet5);
}

std::shared_ptr<RewardItemData> RuneSummonItemData::GetExpandSpentItem(int numberLimitBagCurrent) const {
    if (ExpandSpent.Quantity <= 0 || ExpandReward.Quantity <= 0) return nullptr;
    const int grown = std::max(numberLimitBagCurrent - BuildSettings::Instance().InitialInventory, 0);
    const int price = ExpandSpent.Quantity + expand_increment * (grown / ExpandReward.Quantity);
    return std::make_shared<RewardItemData>(ExpandSpent.Id, -price, ExpandSpent.Type());
}
