#pragma once
#include "touch.h"

// Raised when a widget has been held for half a second, for handlers outside of the widget.
inline Event<Touchable&, const Touch&> widgetHeld;
