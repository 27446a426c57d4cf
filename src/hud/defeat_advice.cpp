#include "defeat_advice.h"

static auto& Known() {
    static std::multimap<int, DefeatAdvice::About> all;
    return all;
}

DefeatAdvice::DefeatAdvice(int order, const About& about) { Known().emplace(order, about); }

std::vector<std::pair<DefeatAdvice::About, int>> DefeatAdvice::All() {
    std::vector<std::pair<About, int>> all;
    for (const auto& [order, about] : Known())
        if (const int count = about.count(); count > 0) all.emplace_back(about, count);
    return all;
}
