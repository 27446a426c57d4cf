#pragma once

enum class RuneType {
    Random = -1,
    Power,
    Guard,
    Endure,
    Vitality,
    Violent,
    Fatal,
    Rage,
    Life,
    Immortality,
    Cooldown,
    Agony,
    Misery,
    None,
};
