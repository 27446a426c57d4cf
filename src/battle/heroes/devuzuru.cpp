#include "devuzuru.h"

REGISTER_COMPONENT(Devuzuru)
