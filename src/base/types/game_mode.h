#pragma once

// The mode of a battle. Campaign maps use CHALLENGE on Hell and CAMPAIGN otherwise. PvP and HERO_DEFENSE are unused.
// Save files contain these numbers.
enum class GameMode { CAMPAIGN, TOURNAMENT, PvP, HERO_TRIAL, HERO_DEFENSE, CHALLENGE, NONE };
enum class DifficultyType { NORMAL, NIGHTMARE, HELL };
