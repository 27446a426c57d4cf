#include "design/loaders.h"
#include "design/readers.h"
#include "rune_item.h"

void LoadCountries(DesignTables& tables) {
    ReadChecked("SocialDataLoader/country", [&](const Table& table) {
        for (const Row row : table) {
            const auto code = row.ReadRequired<std::string>("code");
            if (tables.countries.contains(code)) row.ThrowError("code", "a country that is not there yet");
            tables.countries[code] = row.ReadRequired<std::string>("name");
        }
        return 0;
    });
}

void LoadPremiumRewards(DesignTables& tables) {
    const auto read = [&](const Table& table) {
        for (const Row row : table) {
            const bool isRune = row.ReadRequired<ItemType>("type") == ItemType::Rune;
            tables.premiumRewards.push_back(isRune ? std::make_shared<RuneItem>() : std::make_shared<BaseItem>());
            tables.premiumRewards.back()->ParseData(row);
        }
        return 0;
    };
    ReadChecked("RewardPremiumDataLoader/rewardData", read, 0);
}
