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
    int star = 0;
    int requireMapId = -1;  // must have been passed first

    explicit MapItem(int id = 0) : BaseItem(id, 0, 0), requireMapId(id - 1) {}
    void DescribeSaved(SavedFields& saved) override;
    void InsertData(const BaseItem* stored) override;

    bool IsPassMap() const { return star > 0; }
    bool IsCompleteMapNormalFullStar() const { return star >= ConfigMap::MaxNumberStarNormal; }
    bool IsCompleteMapNightmareFullStar() const { return star >= ConfigMap::MaxNumberStarNightmare; }

    MapPlayData CalculateNextDifficulty() const;
    bool CheckUnlockDifficulty(DifficultyType type) const { return CalculateNextDifficulty().difficultyType >= type; }
};
