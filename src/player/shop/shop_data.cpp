#include "shop_data.h"

REGISTER_SECTION(ShopData, .cloud = "sh", .load = 110, .refresh = 85)

void ShopRecord::SaveSoon() { Profile<ShopData>().SaveSoon(); }

std::vector<ShopData::Kind>& ShopData::Kinds() {
    static std::vector<Kind> kinds;
    return kinds;
}

ShopData::ShopData() : Section("shop_data") {
    for (const Kind& kind : Kinds()) m_records.push_back(kind.make());
}

ShopData& ShopData::operator=(const ShopData& other) {
    for (size_t i = 0; i < m_records.size(); ++i) Kinds()[i].copy(*other.m_records[i], *m_records[i]);
    return *this;
}

void ShopData::DescribeSaved(SavedFields& saved) {
    for (const auto& record : m_records)
        if (*record->m_name) saved(record->m_name, *record);
        else record->DescribeSaved(saved);
}

void ShopData::ApplyStored(Record* stored) {
    if (const auto* shop = dynamic_cast<ShopData*>(stored)) *this = *shop;
}

void ShopData::RefreshData() {
    for (const auto& record : m_records) record->RefreshData();
}
