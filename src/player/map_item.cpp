#include "map_item.h"

void MapItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("s", Star);
    saved.WriteOnly("r", RequireMapId);
}

void MapItem::InsertData(const BaseItem* stored) {
    BaseItem::InsertData(stored);
    if (const auto* map = dynamic_cast<const MapItem*>(stored)) Star = std::max(map->Star, 0);
}

int MapItem::CalculateStar() const {
    if (IsCompleteMapNightmareFullStar()) return Star - ConfigMap::MaxNumberStarNightmare;
    if (IsCompleteMapNormalFullStar()) return Star - ConfigMap::MaxNumberStarNormal;
    return Star;
}

MapPlayData MapItem::CalculateNextDifficulty() const {
    if (IsCompleteMapNightmareFullStar()) return {Id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (IsCompleteMapNormalFullStar()) return {Id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    return {Id, DifficultyType::NORMAL, GameMode::CAMPAIGN};
}
