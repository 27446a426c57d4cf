#pragma once
#include "design/maps/challenge_data.h"

// A rule of the running challenge, in the player's words.
struct ChallengeRuleItem {
    std::string details;
    bool isPass;  // he has kept it so far

    static std::vector<ChallengeRuleItem> OfThisBattle();  // none outside of challenges
    static std::string WordsOf(const ChallengeCondition& rule);
};

struct ChallengeSheet {
    std::vector<ChallengeRuleItem> rules;
    static constexpr const char* scene = "ChallengeRuleScene";
};
