#pragma once
#include "design/maps/challenge_data.h"

// A rule of the running challenge, in the player's words.
struct ChallengeRuleItem {
    std::string details;
    bool isFulfilled;  // he has kept it so far

    static std::vector<ChallengeRuleItem> OfThisBattle();  // none outside of challenges
    static std::string TextOf(const ChallengeCondition& rule);
};

struct ChallengeRuleList {
    std::vector<ChallengeRuleItem> rules;
    static constexpr const char* scene = "ChallengeRuleScene";
};
