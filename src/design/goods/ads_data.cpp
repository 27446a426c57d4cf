#include "ads_data.h"

#include "design/table.h"

void ItemDropAdsData::ParseData(const Row& row) {
    id = row.ReadRequired<int>("id");
    itemName = row.ReadRequired<std::string>("name");
    quantity = row.ReadRequired<int>("value");
    chance = row.ReadRequired<float>("percent") * 100;
}

void AdsLimitData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.Read("placement_id", placement);
    row.Read("limit", limit);
}

void RewardVideoData::ParseData(const Row& row) { BaseItemData::ParseData(row); }

void RewardVideoData::AddData(const Row& row) {
    if (row.Cell("gift").empty()) row.ThrowError("gift", "id, quantity and type like 5@100@0");
    ReadItem(row, "gift", gifts.emplace_back());
    row.Read("require_number", requireNumber);
}
