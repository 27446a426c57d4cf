#include "challenge_rule_item.h"

#include "battle/battle.h"
#include "battle/rules/challenge_rules.h"
#include "design/maps/map_tables.h"
#include "design/texts/phrases.h"

std::string ChallengeRuleItem::TextOf(const ChallengeCondition& rule) {
    return Phrases::GetText("map/challenge_condition_type_" + std::to_string(int(rule.conditionType)),
                            {std::to_string(rule.conditionValue)});
}

std::vector<ChallengeRuleItem> ChallengeRuleItem::OfThisBattle() {
    if (Battle::Current().setup.mode != GameMode::CHALLENGE) return {};
    const BattleUsage use = ChallengeRules::Instance().Usage();
    std::vector<ChallengeRuleItem> items;
    for (const auto& map : Tables::challenges) {
        if (map->mapId != Battle::Current().setup.mapId) continue;
        for (const ChallengeCondition& rule : map->conditions) items.push_back({TextOf(rule), rule.IsMet(use)});
    }
    return items;
}
