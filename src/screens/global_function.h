#pragma once
#include <functional>
#include <string>
#include <vector>

class GlobalFunction {
public:
    static bool IsConnect(bool showNotify = false);  // to the game's server; may tell the player that he is not

    // What the player could gain by setting his clock begins only once the server has told the time: at once, or after
    // asking him. When he does not answer the player is told, and nothing begins.
    static void ExecuteIfSyncedTime(std::function<void()> action);

    // The values of a skill on each level, "10/15/20" with the reached one in red; one number when they are all the
    // same.
    static std::string GetDetailsFrom(const std::vector<float>& values, int level);

    template<class T>
    static std::vector<std::vector<T>> SplitList(const std::vector<T>& values, size_t groupSize,
                                                 size_t maxCount = size_t(-1)) {
        std::vector<std::vector<T>> groups;
        for (size_t i = 0; groupSize > 0 && i < values.size() && i < maxCount; i += groupSize)
            groups.emplace_back(values.begin() + ptrdiff_t(i),
                                values.begin() + ptrdiff_t(std::min(i + groupSize, values.size())));
        return groups;
    }
};
