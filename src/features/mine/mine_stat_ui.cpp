#include "mine_stat_ui.h"

REGISTER_COMPONENT(MineStatUI)
