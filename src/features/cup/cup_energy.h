#pragma once
#include <functional>

// A cup battle costs one energy. Players without energy can watch a video for one, or buy a package for gems.
class CupEnergy {
public:
    static void Require(std::function<void(bool hasEnergy)> callback);  // offers energy if there is none
};
