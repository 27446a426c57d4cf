#include "rune_rate_type_data.h"

#include "base/chance.h"
#include "rune_tables.h"

void RuneRateTypeItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    rate.clear();
    for (int type = 0; type < int(RuneType::None); ++type)
        rate.push_back(row.Need<float>("rune_type_" + std::to_string(type)));
}

RuneType RuneRateTypeItemData::GetRandomRuneType() const {
    const int type = Chance::DrawWeighted({rate.begin(), rate.end()});
    return RuneType(type >= 0 ? type : Chance::Range(0, int(RuneType::None)));
}

RuneType GetRandomRuneType() {
    const auto rates = Tables::runeKindChances[0];
    return (rates ? *rates : RuneRateTypeItemData()).GetRandomRuneType();
}
