#pragma once
#include <vector>

// A tip after a defeat: what the player can do at once to become stronger. Features register their own tips:
//
//     static const DefeatAdvice stars(10, {"popup/defeat_stars", "UI/star_silver", "UpgradeScene", CountStars});
//
// Tips with a count above 0 are shown, the lowest order first.
class DefeatAdvice {
public:
    struct Tip {
        const char *text, *icon;  // text: a text key, where {0} stands for the count
        const char* scene;        // opened by the tip's button; null: no button
        int (*count)();
    };
    DefeatAdvice(int order, const Tip& tip);
    static std::vector<std::pair<Tip, int>> Available();  // with their counts
};
