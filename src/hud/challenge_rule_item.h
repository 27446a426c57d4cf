#pragma once
#include "design/maps/challenge_data.h"

// A challenge rule as a text for the player.
struct ChallengeRuleItem {
    std::string details;
    bool isFulfilled;  // not broken so far

    static std::vector<ChallengeRuleItem> OfThisBattle();  // empty in other modes
    static std::string TextOf(const ChallengeCondition& rule);
};

struct ChallengeRuleList {
    std::vector<ChallengeRuleItem> rules;
    static constexpr const char* scene = "ChallengeRuleScene";
};
