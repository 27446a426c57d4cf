#pragma once
#include "base/types/game_mode.h"
#include "design/config_data.h"
#include "design/goods/base_item.h"

// A map with the difficulty and mode in which to play it.
struct MapSelection {
    int mapId = 0;
    ::DifficultyType difficultyType = ::DifficultyType::NORMAL;
    ::GameMode gameMode = ::GameMode::CAMPAIGN;
};

// The player's stars on a map, added up over all difficulties: 5 stars are three normal and two nightmare stars.
class MapItem : public BaseItem {
public:
    int stars = 0;
    int requireMapId = -1;  // the map that unlocks this one

    explicit MapItem(int id = 0) : BaseItem(id, 0, 0), requireMapId(id - 1) {}
    void DescribeSaved(SavedFields& saved) override;
    void ApplyStored(const BaseItem* stored) override;

    bool IsWon() const { return stars > 0; }
    bool HasAllNormalStars() const { return stars >= ConfigMap::MaxNormalStars; }
    bool HasAllNightmareStars() const { return stars >= ConfigMap::MaxNightmareStars; }

    MapSelection CalculateNextDifficulty() const;
    bool IsDifficultyUnlocked(DifficultyType type) const { return CalculateNextDifficulty().difficultyType >= type; }
};
