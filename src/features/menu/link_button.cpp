#include "link_button.h"

REGISTER_COMPONENT(LinkButton)
