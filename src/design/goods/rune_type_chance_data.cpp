#include "rune_type_chance_data.h"

#include "base/random.h"
#include "rune_tables.h"

void RuneTypeChanceData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    chances.clear();
    for (int type = 0; type < int(RuneType::None); ++type)
        chances.push_back(row.ReadRequired<float>("rune_type_" + std::to_string(type)));
}

RuneType RuneTypeChanceData::GetRandomRuneType() const {
    const int type = Random::PickWeighted({chances.begin(), chances.end()});
    return RuneType(type >= 0 ? type : Random::Range(0, int(RuneType::None)));
}

RuneType GetRandomRuneType() {
    const auto rates = Tables::runeTypeChances[0];
    return (rates ? *rates : RuneTypeChanceData()).GetRandomRuneType();
}
