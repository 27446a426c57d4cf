#include "sleep_arrow.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(SleepArrow)

void SleepArrow::Strike(BaseUnit& victim) {
    Arrow::Strike(victim);
    Afflict::Sleep(victim, sleepTime);
}
