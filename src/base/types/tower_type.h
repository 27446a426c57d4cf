#pragma once
#include "engine/type.h"

enum class TowerType { Archer, Barrack, Mage, Golem, ElfBarrack };
ENUM_NAMES(TowerType, Archer, Barrack, Mage, Golem, ElfBarrack)
