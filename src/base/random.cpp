#include "random.h"

#include <algorithm>
#include <numeric>
#include <random>

uint64_t Random::s_state = std::random_device()();

uint32_t Random::Next() {  // splitmix64
    uint64_t z = s_state += 0x9e3779b97f4a7c15;
    z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
    z = (z ^ z >> 27) * 0x94d049bb133111eb;
    return uint32_t((z ^ z >> 31) >> 32);
}

int Random::Range(int inclusiveMin, int exclusiveMax) {
    if (exclusiveMax <= inclusiveMin) return inclusiveMin;
    const uint64_t span = uint64_t(int64_t(exclusiveMax) - inclusiveMin);
    return int(inclusiveMin + int64_t(span * Next() >> 32));
}

float Random::Range(float inclusiveMin, float inclusiveMax) {
    if (inclusiveMax <= inclusiveMin) return inclusiveMin;
    return inclusiveMin + (inclusiveMax - inclusiveMin) * float(double(Next()) / UINT32_MAX);
}

bool Random::Roll(float rate) { return double(Next()) / (1ull << 32) < double(rate); }

std::vector<int> Random::ShuffledIndexes(int count) {
    std::vector<int> indexes(size_t(std::max(count, 0)));
    std::iota(indexes.begin(), indexes.end(), 0);
    for (size_t left = indexes.size(); left > 1; --left)
        std::swap(indexes[left - 1], indexes[size_t(Range(0, int(left)))]);
    return indexes;
}

int Random::PickWeighted(const std::vector<double>& weights) {
    double left = std::accumulate(weights.begin(), weights.end(), 0.0) * (double(Next()) / (1ull << 32));
    int last = -1;  // the result if rounding errors leave a remainder
    for (size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] <= 0) continue;
        last = int(i);
        if ((left -= weights[i]) < 0) break;
    }
    return last;
}
