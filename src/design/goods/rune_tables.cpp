#include "rune_tables.h"

#include "base/build_settings.h"
#include "design/loaders.h"

void LoadRunes(DesignTables& tables, const TextLookup& text) {
    const std::string folder = "RuneDataLoader/";
    const auto prices = ReadChecked(folder + "runeCompose", ReadEach<RunePrice>,
                                    size_t(BuildSettings::Instance().limitMaxStarRune + 1));
    const auto steps = ReadChecked(folder + "runeEnhance", ReadEach<RuneEnhanceItemData>,
                                   size_t(BuildSettings::Instance().limitMaxEnhanceRune + 1));
    MutableRows<RuneItemData> kinds;
    for (int kind = 0; kind < int(RuneType::None); ++kind) {
        auto rune = kinds.emplace_back(ReadFirst<RuneItemData>(Tables::runes.file + "/" + std::to_string(kind)));
        if (rune->id != kind)
            throw TableError(Tables::runes.file + "/" + std::to_string(kind) + ".csv:2: id: not this kind");
        rune->displayName = text("rune/runename_" + std::to_string(kind));
        rune->price = {prices.begin(), prices.end()};
        rune->enhance = {steps.begin(), steps.end()};
    }
    tables.configData.runeCount = int(kinds.size());
    Tables::runes.SetRows(tables, {kinds.begin(), kinds.end()});
}
