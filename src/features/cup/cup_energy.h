#pragma once
#include <functional>

// A battle of the cup takes a bottle of energy. Whoever has none may get one for a video, or a package for gems.
class CupEnergy {
public:
    static void Require(std::function<void(bool hasSome)> callback);
};
