#include "cup_rules.h"

int CupRules::SeasonAt(int64_t time) const {
    if (time <= season.firstStart || SeasonLength() <= 0) return 0;
    return int((time - season.firstStart) / SeasonLength()) + 1;
}

bool CupRules::IsPaused(int64_t time) const {
    const int current = SeasonAt(time);
    return current == 0 || time >= PlayEnd(current);
}
