#include "watch_tower.h"

REGISTER_COMPONENT(WatchTower)
