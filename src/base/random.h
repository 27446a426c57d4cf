#pragma once
#include <cstdint>
#include <vector>

// The random numbers of the whole game. The same seed gives the same numbers on every machine, unless a sum or an
// argument list contains two of them: compilers evaluate its parts in different orders.
class Random {
public:
    static void Seed(uint64_t seed) { s_state = seed; }
    static int Range(int inclusiveMin, int exclusiveMax);  // the minimum if the range is empty
    static float Range(float inclusiveMin, float inclusiveMax);
    static bool Roll(float rate);  // true with this chance, 0 to 1

    static std::vector<int> ShuffledIndexes(int count);  // 0 to count - 1, shuffled

    template<class T>
    static std::vector<T> Shuffled(const std::vector<T>& list) {
        std::vector<T> shuffled;
        for (const int index : ShuffledIndexes(int(list.size()))) shuffled.push_back(list[size_t(index)]);
        return shuffled;
    }
    template<class T>
    static T Pick(const std::vector<T>& list) {  // T() if the list is empty
        return list.empty() ? T() : list[size_t(Range(0, int(list.size())))];
    }

    // Returns a random index. Its chance is its weight divided by the sum of all weights. -1 if all weights are 0.
    static int PickWeighted(const std::vector<double>& weights);
    template<class List, class WeightOf>
    static int PickWeightedBy(const List& list, const WeightOf& weightOf) {
        std::vector<double> weights;
        for (const auto& entry : list) weights.push_back(double(weightOf(entry)));
        return PickWeighted(weights);
    }

private:
    static uint32_t Next();
    static uint64_t s_state;
};
