#pragma once

struct ForbiddenTower {
    int id = 0, level = 0, branch = 0;
    bool operator==(const ForbiddenTower&) const = default;
};
