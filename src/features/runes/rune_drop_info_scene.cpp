#include "rune_drop_info_scene.h"

#include "base/build_settings.h"
#include "design/goods/rune_tables.h"
#include "design/goods/rune_type_chance_data.h"
#include "design/texts/phrases.h"

REGISTER_COMPONENT(RuneDropInfoScene)

void RuneDropInfoScene::OnOpenWith(const ChestOdds& odds) {
    chestName->SetText(RuneChests::NameOf(odds.chest));
    const auto row = RuneChests::RowOf(odds.chest);
    const std::vector<float> rates = row ? row->rates : std::vector<float>();
    // The last rate belongs to the highest star.
    const int lowest = BuildSettings::Instance().limitMaxStarRune + 1 - int(rates.size());
    for (int i = 0; i < int(rankOdds.size()); ++i)
        rankOdds[size_t(i)]->Find("Chance")->Get<Text>()->SetPlainText(
            Phrases::Percent(i < lowest || i - lowest >= int(rates.size()) ? 0 : rates[size_t(i - lowest)]));
    const auto types = Tables::runeTypeChances[0];
    if (types && !types->chances.empty())
        kindOdds->SetText(Phrases::GetText("shop/rune_type_drop_rates", {types->chances[0]}));
}
