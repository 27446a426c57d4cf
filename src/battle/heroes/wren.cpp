#include "shooting_hero.h"

// The heroine Wren, who differs from other shooting heroes only by her skills.
class Wren : public ShootingHero {};
REGISTER_COMPONENT(Wren)
