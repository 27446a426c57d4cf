#include "event_badge.h"

REGISTER_COMPONENT(EventBadgeUI)
