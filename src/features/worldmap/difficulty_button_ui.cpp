#include "difficulty_button_ui.h"

REGISTER_COMPONENT(DifficultyButtonUI)
