#include "badges.h"

#include <map>

static std::map<BadgeType, int>& Counts() {
    static std::map<BadgeType, int> counts;
    return counts;
}

void Badges::Set(BadgeType type, int count) {
    Counts()[type] = count;
    Changed.RaiseGuarded(type, count);
}

int Badges::Count(BadgeType type) {
    const auto badge = Counts().find(type);
    return badge == Counts().end() ? 0 : badge->second;
}
