// Prints what each purchase is worth in battle: how much more of the enemies' health the defence stops with it than
// without it, in percentage points, with the standard error. Both defences fight on the same maps with the same seeds.
//
//     worth [PURCHASE [ROUNDS [SEED]]]
//     worth "tower skill"; worth Lullaby 20 1000: only purchases whose kind or name has this text
//     make worth ARGS='"tower skill"': make needs both quotes
//
// ROUNDS: how often each battle is fought with four other seeds; by default 1, or 8 for some of the purchases. SEED:
// the first one.
//
// A purchase falls behind if it brings less than a quarter, for its price, of what the middle one of its kind brings,
// and chance does not explain it: two standard errors. Since some are made for few enemies only, those that fall behind
// get another try, with new seeds, on the maps that suit them best; and skills of heroes in a team, since some help
// other heroes. Of several choices, such as the branches of a tower, one that is better than the others on nearly all
// maps makes those fall behind. A kind is only judged if all its purchases are measured. "Unclear" gains may be enough
// only by chance; more rounds tell.
#include "../../tests/game/battle/battle_run.h"
#include "battles.h"
#include "purchase.h"

#include <cmath>
#include <cstdio>
#include <numeric>
#include <set>

namespace {

constexpr std::array kMaps{12, 16, 20, 23, 26, 30, 33, 37};
constexpr std::array kMoreMaps{9, 11, 14, 18, 19, 21, 24, 25, 28, 29, 32, 35};  // for purchases that fall behind

struct Gain {
    float mean = 0, error = 0;  // percentage points
};

// Compares the defences without and with a purchase.
class Comparison {
public:
    Comparison(Battles& battles, int rounds, int firstSeed) : m_battles(battles), m_rounds(rounds), m_seed(firstSeed) {}

    void Plan(const Purchase& purchase, std::span<const int> maps) const {
        for (const int map : maps)
            for (int round = 0; round < m_rounds; ++round)
                for (const Defence& defence : {purchase.before, purchase.after})
                    m_battles.Add({defence, map, SeedOf(round)});
    }
    Gain OnMap(const Purchase& purchase, int map) const {
        std::vector<float> gains;
        for (int round = 0; round < m_rounds; ++round) {
            const Battles::Results& before = m_battles.Get({purchase.before, map, SeedOf(round)});
            const Battles::Results& after = m_battles.Get({purchase.after, map, SeedOf(round)});
            for (size_t i = 0; i < before.size(); ++i) gains.push_back(100 * (after[i] - before[i]));
        }
        const float count = float(gains.size()), mean = std::accumulate(gains.begin(), gains.end(), 0.0f) / count;
        float squares = 0;
        for (const float gain : gains) squares += (gain - mean) * (gain - mean);
        return {mean, std::sqrt(squares / (count - 1) / count)};
    }
    Gain OnMaps(const Purchase& purchase, std::span<const int> maps) const {
        Gain gain;
        for (const int map : maps) {
            const Gain here = OnMap(purchase, map);
            gain.mean += here.mean, gain.error = std::hypot(gain.error, here.error);
        }
        return {gain.mean / float(maps.size()), gain.error / float(maps.size())};
    }

private:
    int SeedOf(int round) const { return m_seed + round * Battles::kSeeds; }
    Battles& m_battles;
    int m_rounds, m_seed;
};

std::vector<Purchase> ReadPurchases() {
    LocalStorage settings;
    Program program{MakeHeadlessRenderer(160, 90), CONTENT};
    Instantiate(*program.world.templates.Get("Services"), nullptr);
    StartStep::RunAll();
    TowerSpawner::InitTemplates();
    return ListPurchases();
}

float RateOf(const Purchase& purchase, const Gain& gain) { return gain.mean / float(std::max(purchase.price, 1)); }

// What the middle purchase of each kind brings for one unit of its price.
std::map<std::string, float> MiddleRates(const std::vector<Purchase>& purchases, const std::vector<Gain>& gains) {
    std::map<std::string, std::vector<float>> rates;
    for (size_t i = 0; i < purchases.size(); ++i) rates[purchases[i].kind].push_back(RateOf(purchases[i], gains[i]));
    std::map<std::string, float> middle;
    for (auto& [kind, values] : rates) {
        std::ranges::sort(values);
        middle[kind] = values[values.size() / 2];
    }
    return middle;
}

// The choice that is the best of its kind on nearly all maps, or null.
const Purchase* FindBestEverywhere(const std::vector<Purchase>& purchases, const std::string& kind,
                                   const Comparison& comparison) {
    constexpr size_t kExceptions = 1;
    std::map<const Purchase*, size_t> victories;
    for (const int map : kMaps) {
        std::pair<float, const Purchase*> best{-100, nullptr};
        for (const Purchase& purchase : purchases)
            if (purchase.isChoice && purchase.kind == kind)
                best = std::max(best, {comparison.OnMap(purchase, map).mean, &purchase});
        ++victories[best.second];
    }
    for (const auto& [purchase, count] : victories)
        if (purchase && count + kExceptions >= kMaps.size()) return purchase;
    return nullptr;
}

// A purchase that gets another try where it is most useful.
struct Retry {
    Purchase purchase;
    std::vector<int> maps{kMoreMaps.begin(), kMoreMaps.end()};
};

Retry RetryOf(Purchase purchase) {
    for (Defence* defence : {&purchase.before, &purchase.after})
        defence->heroes.insert(defence->heroes.end(), purchase.companions.begin(), purchase.companions.end());
    return {std::move(purchase)};
}

}  // namespace

int main(int count, char** words) {
    const std::string wanted = count > 1 ? words[1] : "";
    const int rounds = count > 2 ? std::atoi(words[2]) : wanted.empty() ? 1 : 8;
    const int seed = count > 3 ? std::atoi(words[3]) : 1;
    if (rounds < 1) return std::fputs("worth: ROUNDS must be a number above 0\n", stderr), 2;
    std::vector<Purchase> purchases = ReadPurchases();
    std::set<std::string> incompleteKinds;
    std::erase_if(purchases, [&](const Purchase& purchase) {
        const bool isLeftOut = (purchase.kind + ": " + purchase.name).find(wanted) == std::string::npos;
        if (isLeftOut) incompleteKinds.insert(purchase.kind);
        return isLeftOut;
    });
    Battles battles;
    const Comparison comparison(battles, rounds, seed);
    for (const Purchase& purchase : purchases) comparison.Plan(purchase, kMaps);
    battles.FightNew();
    std::vector<Gain> gains;
    for (const Purchase& purchase : purchases) gains.push_back(comparison.OnMaps(purchase, kMaps));

    std::map<std::string, float> middle = MiddleRates(purchases, gains);
    const auto isJudged = [&](const Purchase& purchase) { return !incompleteKinds.contains(purchase.kind); };
    const auto enoughOf = [&](const Purchase& purchase) {
        constexpr float kEnough = 0.25f;
        return kEnough * std::max(middle[purchase.kind], 0.0f) * float(std::max(purchase.price, 1));
    };
    const auto fallsBehind = [&](const Purchase& purchase, const Gain& gain) {
        return isJudged(purchase) && gain.mean + 2 * gain.error < enoughOf(purchase);
    };

    std::map<size_t, Retry> retries;
    for (size_t i = 0; i < purchases.size(); ++i)
        if (fallsBehind(purchases[i], gains[i])) retries.emplace(i, RetryOf(purchases[i]));
    const Comparison search(battles, 1, seed + 1'000'000), secondTry(battles, 4 * rounds, seed + 2'000'000);
    for (const auto& [i, retry] : retries) search.Plan(retry.purchase, retry.maps);
    battles.FightNew();
    for (auto& [i, retry] : retries) {
        std::ranges::sort(retry.maps, std::greater(), [&](int map) { return search.OnMap(retry.purchase, map).mean; });
        retry.maps.resize(retry.maps.size() / 4);
        secondTry.Plan(retry.purchase, retry.maps);
    }
    battles.FightNew();

    size_t behind = 0, unclear = 0, judged = 0;
    for (size_t i = 0; i < purchases.size(); ++i) {
        const Purchase& purchase = purchases[i];
        Gain gain = gains[i];
        std::printf("%-28s %-44s %4d %-6s %+6.2f +- %.2f", purchase.kind.c_str(), purchase.name.c_str(), purchase.price,
                    purchase.currency.c_str(), double(gain.mean), double(gain.error));
        if (const auto retry = retries.find(i); retry != retries.end()) {
            gain = secondTry.OnMaps(retry->second.purchase, retry->second.maps);
            std::printf("   %+.2f +- %.2f where it is most useful", double(gain.mean), double(gain.error));
        }
        const Purchase* rival = purchase.isChoice && isJudged(purchase)
                                    ? FindBestEverywhere(purchases, purchase.kind, comparison)
                                    : nullptr;
        const bool isBehind = fallsBehind(purchase, gain) || (rival && rival != &purchase);
        const bool isUnclear = isJudged(purchase) && !isBehind && gain.mean - 2 * gain.error < enoughOf(purchase);
        if (isBehind) std::printf("   FALLS BEHIND%s", rival ? (" " + rival->name).c_str() : "");
        if (isUnclear) std::printf("   unclear");
        std::puts("");
        behind += isBehind, unclear += isUnclear, judged += isJudged(purchase);
    }
    if (judged > 0) std::printf("%zu of %zu purchases fall behind, %zu are unclear\n", behind, judged, unclear);
}
