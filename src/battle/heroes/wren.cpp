#include "shooting_hero.h"

// Wren.
class Wren : public ShootingHero {};
REGISTER_COMPONENT(Wren)
