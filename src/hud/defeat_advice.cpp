#include "defeat_advice.h"

static auto& Registry() {
    static std::multimap<int, DefeatAdvice::Tip> all;
    return all;
}

DefeatAdvice::DefeatAdvice(int order, const Tip& about) { Registry().emplace(order, about); }

std::vector<std::pair<DefeatAdvice::Tip, int>> DefeatAdvice::Available() {
    std::vector<std::pair<Tip, int>> all;
    for (const auto& [order, about] : Registry())
        if (const int count = about.count(); count > 0) all.emplace_back(about, count);
    return all;
}
