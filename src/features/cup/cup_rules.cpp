#include "cup_rules.h"

int CupRules::SeasonAt(int64_t time) const {
    if (time <= season.first || Length() <= 0) return 0;
    return int((time - season.first) / Length()) + 1;
}

bool CupRules::IsPause(int64_t time) const {
    const int current = SeasonAt(time);
    return current == 0 || time >= EndOfPlay(current);
}
