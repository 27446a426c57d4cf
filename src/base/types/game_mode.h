#pragma once

// How a battle is played; none is PvP or HERO_DEFENSE. Saved documents hold these numbers.
enum class GameMode { CAMPAIGN, TOURNAMENT, PvP, HERO_TRIAL, HERO_DEFENSE, CHALLENGE, NONE };
enum class DifficultyType { NORMAL, NIGHTMARE, HELL };
