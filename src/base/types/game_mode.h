#pragma once

// How a battle is played; none is PvP or HERO_DEFENSE. A map of the campaign is CHALLENGE on Hell, else CAMPAIGN. Saved
// documents hold these numbers.
enum class GameMode { CAMPAIGN, TOURNAMENT, PvP, HERO_TRIAL, HERO_DEFENSE, CHALLENGE, NONE };
enum class DifficultyType { NORMAL, NIGHTMARE, HELL };
