#include "sheep.h"

REGISTER_COMPONENT(Sheep)
