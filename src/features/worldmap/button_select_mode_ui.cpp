#include "button_select_mode_ui.h"

REGISTER_COMPONENT(ButtonSelectModeUI)
