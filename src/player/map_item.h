#pragma once
#include "base/types/game_mode.h"
#include "design/config_data.h"
#include "design/goods/base_item.h"

// What to play next.
struct MapPlayData {
    int mapId = 0;
    ::DifficultyType difficultyType = ::DifficultyType::NORMAL;
    ::GameMode gameMode = ::GameMode::CAMPAIGN;
};

// The player's stars on a map. They count on over the difficulties: 5 are three normal ones and two nightmares.
class MapItem : public BaseItem {
public:
    int stars = 0;
    int requireMapId = -1;  // must have been passed first

    explicit MapItem(int id = 0) : BaseItem(id, 0, 0), requireMapId(id - 1) {}
    void DescribeSaved(SavedFields& saved) override;
    void ApplyStored(const BaseItem* stored) override;

    bool IsWon() const { return stars > 0; }
    bool HasAllNormalStars() const { return stars >= ConfigMap::MaxNormalStars; }
    bool HasAllNightmareStars() const { return stars >= ConfigMap::MaxNightmareStars; }

    MapPlayData CalculateNextDifficulty() const;
    bool IsDifficultyUnlocked(DifficultyType type) const { return CalculateNextDifficulty().difficultyType >= type; }
};
