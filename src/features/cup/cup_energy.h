#pragma once
#include <functional>

// A cup battle costs one energy. Players without any can get one for a video, or a package for gems.
class CupEnergy {
public:
    static void Require(std::function<void(bool hasEnergy)> callback);
};
