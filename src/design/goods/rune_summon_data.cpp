#include "rune_summon_data.h"

#include "base/build_settings.h"
#include "base/chance.h"
#include "design/table.h"

void RuneSummonItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.ReadList("rate", rates);
    ReadItem(row, "item_chance", itemChange);
    ReadItem(row, "expand", expandSpent);
    ReadItem(row, "expand_number", expandReward);
    row.Read("expand_increment", expandIncrement);
    ReadItem(row, "item_unlock_set_3", itemUnlockSet3);
    ReadItem(row, "item_unlock_set_4", itemUnlockSet4);
    ReadItem(row, "item_unlock_set_5", itemUnlockSet5);
}

int RuneSummonItemData::DrawStar() const {
    const float roll = Chance::Range(0.f, 100.f);
    float sum = 0;
    for (int i = int(rates.size()) - 1, star = BuildSettings::Instance().limitMaxStarRune; i >= 0 && star >= 0;
         --i, --star)
        if (sum += rates[size_t(i)]; roll <= sum) return star;
    return 0;
}

std::shared_ptr<RewardItemData> RuneSummonItemData::GetExpandSpentItem(int numberLimitBagCurrent) const {
    if (expandSpent.quantity <= 0 || expandReward.quantity <= 0) return nullptr;
    const int grown = std::max(numberLimitBagCurrent - BuildSettings::Instance().initialInventory, 0);
    const int price = expandSpent.quantity + expandIncrement * (grown / expandReward.quantity);
    return std::make_shared<RewardItemData>(expandSpent.id, -price, expandSpent.Type());
}
