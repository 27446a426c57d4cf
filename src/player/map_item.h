#pragma once
#include "base/types/game_mode.h"
#include "design/config_data.h"
#include "design/goods/base_item.h"

// What to play next.
struct MapPlayData {
    int MapId = 0;
    ::DifficultyType DifficultyType = ::DifficultyType::NORMAL;
    ::GameMode GameMode = ::GameMode::CAMPAIGN;
};

// The player's stars on a map. They count on over the difficulties: 5 are three normal ones and two nightmares.
class MapItem : public BaseItem {
public:
    int Star = 0;
    int RequireMapId = -1;  // must have been passed first

    explicit MapItem(int id = 0) : BaseItem(id, 0, 0), RequireMapId(id - 1) {}
    void DescribeSaved(SavedFields& saved) override;
    void InsertData(const BaseItem* stored) override;

    int MapId() const { return Id; }
    bool IsPassMap() const { return Star > 0; }
    bool IsPassMapNightmare() const { return Star > ConfigMap::MaxNumberStarNormal; }
    bool IsPassMapChallenge() const { return Star > ConfigMap::MaxNumberStarNightmare; }
    bool IsCompleteMapNormalFullStar() const { return Star >= ConfigMap::MaxNumberStarNormal; }
    bool IsCompleteMapNightmareFullStar() const { return Star >= ConfigMap::MaxNumberStarNightmare; }
    bool IsCompleteMapChallengeFullStar() const { return Star >= ConfigMap::MaxNumberStarChallenge; }

    int CalculateStar() const;  // of the difficulty it has reached
    MapPlayData CalculateNextDifficulty() const;
    bool CheckUnlockDifficulty(DifficultyType type) const { return CalculateNextDifficulty().DifficultyType >= type; }
};
