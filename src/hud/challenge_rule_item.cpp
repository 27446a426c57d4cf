#include "challenge_rule_item.h"

#include "battle/battle.h"
#include "battle/conduct/challenge_rules.h"
#include "design/maps/map_tables.h"
#include "design/texts/phrases.h"

std::string ChallengeRuleItem::WordsOf(const ChallengeCondition& rule) {
    return Phrases::GetText("map/challenge_condition_type_" + std::to_string(int(rule.conditionType)),
                            {std::to_string(rule.conditionValue)});
}

std::vector<ChallengeRuleItem> ChallengeRuleItem::OfThisBattle() {
    if (Battle::Now().setup.mode != GameMode::CHALLENGE) return {};
    const MapDataUse use = ChallengeRules::Instance().GetConditionData();
    std::vector<ChallengeRuleItem> items;
    for (const auto& map : Tables::challenges) {
        if (map->mapId != Battle::Now().setup.map) continue;
        for (const ChallengeCondition& rule : map->conditions) items.push_back({WordsOf(rule), rule.IsPass(use)});
    }
    return items;
}
