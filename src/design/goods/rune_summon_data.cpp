#include "rune_summon_data.h"

#include "base/build_settings.h"
#include "base/random.h"
#include "design/table.h"

#include <ranges>

void RuneSummonItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.ReadList("rate", rates);
    ReadItem(row, "item_chance", alternativePrice);
    ReadItem(row, "expand", expansionPrice);
    ReadItem(row, "expand_number", expansionSize);
    row.Read("expand_increment", expansionPriceIncrement);
    ReadItem(row, "item_unlock_set_3", itemUnlockSet3);
    ReadItem(row, "item_unlock_set_4", itemUnlockSet4);
    ReadItem(row, "item_unlock_set_5", itemUnlockSet5);
}

int RuneSummonItemData::DrawStar() const {
    const float roll = Random::Range(0.f, 100.f);
    float sum = 0;
    int star = BuildSettings::Instance().limitMaxStarRune;
    for (const float rate : rates | std::views::reverse) {  // the last rate is that of the highest star
        sum += rate;
        if (roll <= sum) return std::max(star, 0);
        --star;
    }
    return 0;
}

std::shared_ptr<RewardItemData> RuneSummonItemData::GetExpansionPrice(int bagSize) const {
    if (expansionPrice.quantity <= 0 || expansionSize.quantity <= 0) return nullptr;
    const int added = std::max(bagSize - BuildSettings::Instance().initialInventory, 0);
    const int price = expansionPrice.quantity + expansionPriceIncrement * (added / expansionSize.quantity);
    return std::make_shared<RewardItemData>(expansionPrice.id, -price, expansionPrice.Type());
}
