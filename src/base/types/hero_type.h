#pragma once

// A hero's id: his row in the tables and his number in saved documents.
enum class HeroType {
    Bram,
    Cobble,  // called by a power item, never chosen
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
