#include "design/table.h"
#include "sale_bundle_item_data.h"

void SaleBundleConditionData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadGiven("condition_type", conditionType);
    ConditionValue = Quantity;
    row.ReadGiven("condition_value", ConditionValue);
}

std::string SaleBundleConditionData::GetConditionDetails() const {
    Texts& texts = Ui::Get().texts;
    switch (conditionType) {
        case SaleBundleConditionType::RequireVip:
            return texts.Get("shop/condition_vip", {Quantity});
        case SaleBundleConditionType::PassMap:
            return texts.Get("reward/greatwar_unlockcondition", {ConditionValue + 1, texts.Get("map/map_mode_normal")});
        default:
            return {};
    }
}
