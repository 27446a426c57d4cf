#include "random_utils.h"

#include <random>

uint64_t RandomUtils::s_state = std::random_device()();

uint32_t RandomUtils::Next() {  // splitmix64
    uint64_t z = s_state += 0x9e3779b97f4a7c15;
    z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
    z = (z ^ z >> 27) * 0x94d049bb133111eb;
    return uint32_t((z ^ z >> 31) >> 32);
}

int RandomUtils::Range(int inclusiveMin, int exclusiveMax) {
    if (exclusiveMax <= inclusiveMin) return inclusiveMin;
    const uint64_t span = uint64_t(int64_t(exclusiveMax) - inclusiveMin);
    return int(inclusiveMin + int64_t(span * Next() >> 32));
}

float RandomUtils::Range(float inclusiveMin, float inclusiveMax) {
    return inclusiveMin + (inclusiveMax - inclusiveMin) * float(double(Next()) / UINT32_MAX);
}

bool RandomUtils::GetBool(float rate) { return Range(0.0f, 1.0f) < rate; }
