#pragma once

// A hero's id in tables and save files.
enum class HeroType {
    Bram,
    Cobble,  // only summoned by a power item
    Wren,
    Percy,
    Mortimer,
    Ottoline,
    Humphrey,
    Rory,
    Nimbus,
    Celandine,
    Sable,
    Garrick,
    Tavish,
    Isolde,
    None,
};
