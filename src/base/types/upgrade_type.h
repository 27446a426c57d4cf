#pragma once

enum class UpgradeType { Archer, Barrack, Mage, Golem, Hero };                 // lines for silver and violet stars
enum class PowerType { Meteor, Frozen, HealingWard, Cobble, LandMine, None };  // power items by their id
