#include "humphrey.h"

REGISTER_COMPONENT(Humphrey)
