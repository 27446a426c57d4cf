#include "defeat_advice.h"

static auto& Registry() {
    static std::multimap<int, DefeatAdvice::Tip> all;
    return all;
}

DefeatAdvice::DefeatAdvice(int order, const Tip& tip) { Registry().emplace(order, tip); }

std::vector<std::pair<DefeatAdvice::Tip, int>> DefeatAdvice::Available() {
    std::vector<std::pair<Tip, int>> all;
    for (const auto& [order, tip] : Registry())
        if (const int count = tip.count(); count > 0) all.emplace_back(tip, count);
    return all;
}
