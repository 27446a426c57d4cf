#pragma once
#include "base/types/game_mode.h"

#include <vector>

// What the next battle is to be: filled by the screen that leads into it, only read while it runs. It keeps the last
// choice, so that a replay is the same battle.
class StartGameData {
public:
    static inline int selectedMapId = 0;      // from 0; also the map's waves in the campaign
    static inline int selectedMapDataId = 0;  // the waves of trial and challenge battles
    static inline DifficultyType selectedDifficulty = DifficultyType::NORMAL;
    static inline GameMode selectedMode = GameMode::CAMPAIGN;
    static inline std::vector<int> selectedHeroes;  // in the order of their buttons
    static inline int numberItem = 0;               // uses of power items that the battle allows

    static void ChooseMap(int mapId) { selectedMapId = selectedMapDataId = mapId; }
    static void ChooseMapData(int mapDataId) { selectedMapDataId = mapDataId; }  // after ChooseMap, where it differs
    static void ChooseDifficulty(DifficultyType difficulty) { selectedDifficulty = difficulty; }
    static void ChooseMode(GameMode mode) { selectedMode = mode; }
    static void ChooseHeroes(const std::vector<int>& heroes) { selectedHeroes = heroes; }
    static void ChooseNumberItem(int quantity) { numberItem = quantity; }
    static void Reset();

    // Heroes on trial fight with given numbers instead of the player's own.
    static bool CheckCanCalculateHeroStatInGame() { return selectedMode != GameMode::HERO_TRIAL; }
};
