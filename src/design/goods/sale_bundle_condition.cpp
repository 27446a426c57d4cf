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
    return conditionType == PassMap || conditionType == RequireVip || conditionType == AnyTime;
}

std::string SaleBundleConditionData::GetConditionDetails() const {
    Texts& texts = Ui::Get().texts;
    switch (conditionType) {
        case SaleBundleConditionType::RequireVip:
            return texts.Get("shop/condition_vip", {conditionValue});
        case SaleBundleConditionType::PassMap:
            return texts.Get("reward/greatwar_unlockcondition", {conditionValue + 1, texts.Get("map/map_mode_normal")});
        default:
            return {};
    }
}
