#include "shooting_hero.h"

// Wren.
class Rire : public ShootingHero {};
REGISTER_COMPONENT(Rire)
