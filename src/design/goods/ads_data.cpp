#include "ads_data.h"

#include "design/table.h"

void ItemDropAdsData::ParseData(const Row& row) {
    id = row.Need<int>("id");
    itemName = row.Need<std::string>("name");
    numberDrop = row.Need<int>("value");
    percentDrop = row.Need<float>("percent") * 100;
}

void AdsLimitData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.ReadGiven("placement_id", placement);
    row.ReadGiven("limit", limit);
}

void RewardVideoData::ParseData(const Row& row) { BaseItemData::ParseData(row); }

void RewardVideoData::AddData(const Row& row) {
    ReadItem(row, "gift", gifts.emplace_back());
    row.Read("require_number", requireNumber);
}
