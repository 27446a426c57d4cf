#pragma once
#include "design/maps/challenge_data.h"

// The text of a challenge rule, and whether the player has kept the rule.
struct ChallengeRuleItem {
    std::string details;
    bool isFulfilled;  // not broken so far

    static std::vector<ChallengeRuleItem> OfThisBattle();  // empty if this is no challenge
    static std::string TextOf(const ChallengeCondition& rule);
};

struct ChallengeRuleList {
    std::vector<ChallengeRuleItem> rules;
    static constexpr const char* scene = "ChallengeRuleScene";
};
