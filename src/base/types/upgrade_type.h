#pragma once

enum class UpgradeType { Archer, Barrack, Mage, Golem, Hero };                 // lines of the upgrade trees
enum class PowerType { Meteor, Frozen, HealingWard, Cobble, LandMine, None };  // power items by their id
