#pragma once
#include <vector>

// What a player who has just lost could do at once to be stronger, from the features that know:
//
//     static const DefeatAdvice stars(10, {"popup/defeat_stars", "UI/star_silver", "UpgradeScene", CountStars});
//
// Of those that have something the lowest numbers are named first.
class DefeatAdvice {
public:
    struct Tip {
        const char *text, *icon;  // a text's key; {0} is how many
        const char* scene;        // where he does it; it opens on the world map
        int (*count)();
    };
    DefeatAdvice(int order, const Tip& tip);
    static std::vector<std::pair<Tip, int>> Available();  // that have something, and how many
};
