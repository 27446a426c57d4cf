#pragma once

// A hero's id: his row in the tables and his number in saved documents. Players read other names.
enum class HeroType {
    Duvi,
    Dedar,  // called by a power item, never chosen
    Rivav,
    Ruzidi,
    Zelos,
    Veduv,
    Devuzuru,
    Riro,
    Daruredi,
    Lyna,
    Dezize,
    Ruzudad,
    Zozaduv,
    Vudezed,
    None,
};
