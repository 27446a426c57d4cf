#include "defeat_advice.h"

#include <map>

static auto& Known() {
    static std::multimap<int, DefeatAdvice::About> all;
    return all;
}

DefeatAdvice::DefeatAdvice(int order, const About& about) { Known().emplace(order, about); }

std::vector<DefeatAdvice::About> DefeatAdvice::All() {
    std::vector<About> all;
    for (const auto& [order, about] : Known())
        if (about.count() > 0) all.push_back(about);
    return all;
}
