#include "mine_figure.h"

REGISTER_COMPONENT(MineFigure)
