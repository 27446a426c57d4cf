#include "guide_unit_item_ui.h"

REGISTER_COMPONENT(GuideUnitItemUI)
