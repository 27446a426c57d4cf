#pragma once
#include <cstdint>

// The chance of the whole game. The same seed gives the same battle on every machine.
class RandomUtils {
public:
    static void Seed(uint64_t seed) { s_state = seed; }
    static int Range(int inclusiveMin, int exclusiveMax);  // the minimum when there is nothing in between
    static float Range(float inclusiveMin, float inclusiveMax);
    static bool GetBool(float rate);  // true with this chance, 0 to 1

private:
    static uint32_t Next();
    static uint64_t s_state;
};
