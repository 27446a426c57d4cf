#pragma once

enum class UpgradeType { Archer, Barrack, Mage, Golem, Hero };                 // upgrades for silver or violet stars
enum class PowerType { Meteor, Frozen, HealingWard, Cobble, LandMine, None };  // ids of the power items
