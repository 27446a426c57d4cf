#include "design/table.h"
#include "sale_bundle_item_data.h"

void SaleBundleConditionData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("condition_type", conditionType);
    if (conditionType < SaleBundleConditionType::PassMap || conditionType > SaleBundleConditionType::None)
        row.ThrowError("condition_type", "a number of SaleBundleConditionType");
    conditionValue = row.HasColumn("condition_value") ? row.ReadRequired<int>("condition_value") : quantity;
}

bool SaleBundleConditionData::CanBeShown() const {
    using enum SaleBundleConditionType;
    return conditionType != HeroOwner && conditionType != None;
}

std::string SaleBundleConditionData::GetConditionDetails() const {
    Texts& texts = Ui::Get().texts;
    const auto withNumber = [&](const char* stars) { return texts.Get(stars) + ": " + std::to_string(conditionValue); };
    switch (conditionType) {
        case SaleBundleConditionType::RequireVip:
            return texts.Get("shop/condition_vip", {conditionValue});
        case SaleBundleConditionType::PassMap:
            return texts.Get("reward/greatwar_unlockcondition", {conditionValue + 1, texts.Get("map/map_mode_normal")});
        case SaleBundleConditionType::NormalStar:
            return withNumber("reward/item_name_33_0");
        case SaleBundleConditionType::NightmareStar:
            return withNumber("reward/item_name_34_0");
        case SaleBundleConditionType::ChallengeStar:
            return withNumber("reward/item_name_35_0");
        default:
            return {};
    }
}
