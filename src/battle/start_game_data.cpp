#include "start_game_data.h"

void StartGameData::Reset() {
    selectedMapId = 0;
    selectedDifficulty = DifficultyType::NORMAL;
    selectedMode = GameMode::CAMPAIGN;
    selectedHeroes = {0};
    numberItem = 1000;
}
