#pragma once
#include "touch.h"

// A widget has been held still for half a second: for who wants more of such a touch than the widget itself.
inline Event<Touchable&, const Touch&> WidgetHeld;
