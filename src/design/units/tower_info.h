#pragma once

// A tower that a map does not allow.
struct TowerInfo {
    int id = 0, level = 0, branch = 0;
    bool operator==(const TowerInfo&) const = default;
};
