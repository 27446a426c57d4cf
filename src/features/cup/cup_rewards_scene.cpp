#include "cup_rewards_scene.h"

#include "cup_service.h"
#include "design/texts/phrases.h"
#include "screens/cells.h"

REGISTER_COMPONENT(CupRewardsScene)

void CupRewardsScene::OnOpen() {
    const CupRules& rules = CupService::Instance().Rules();
    const auto ranks = GetCells<CupPrizeUI>(*seasonPrizes, *prizeCell, rules.season.gifts.size());
    size_t row = 0;
    for (auto prize = rules.season.gifts.rbegin(); prize != rules.season.gifts.rend(); ++prize) {  // the highest first
        const std::string number = std::to_string(prize->first);
        ranks[row++]->Show("UI/cup/rank_" + number, Phrases::GetText("social/tournament_rank_" + number),
                           prize->second);
    }

    const auto places = GetCells<CupPrizeUI>(*grandPrizes, *prizeCell, rules.grandSeason.gifts.size());
    row = 0;
    for (const auto& [tier, gifts] : rules.grandSeason.gifts) {
        constexpr int kFirstTier = 100;
        const std::vector<int>& percents = rules.grandSeason.tierPercents;
        const auto endPercent = [&](int number) {
            if (number < 0) return 0;
            return number < int(percents.size()) ? percents[size_t(number)] : 100;
        };
        std::string text = tier == 0 ? "1" : "2 - 10";
        if (tier >= kFirstTier) {
            const int number = tier - kFirstTier, from = endPercent(number - 1);
            text = Phrases::Percent(std::to_string(number > 0 ? from + 1 : 0) + " - " +
                                    std::to_string(endPercent(number)));
        }
        places[row++]->Show(tier == 0 ? "UI/cup/medal_1" : "", text, gifts);
    }
}
