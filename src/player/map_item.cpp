#include "map_item.h"

void MapItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("s", star);
    saved.WriteOnly("r", requireMapId);
}

void MapItem::InsertData(const BaseItem* stored) {
    BaseItem::InsertData(stored);
    if (const auto* map = dynamic_cast<const MapItem*>(stored)) star = std::max(map->star, 0);
}

MapPlayData MapItem::CalculateNextDifficulty() const {
    if (IsCompleteMapNightmareFullStar()) return {id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (IsCompleteMapNormalFullStar()) return {id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    return {id, DifficultyType::NORMAL, GameMode::CAMPAIGN};
}
