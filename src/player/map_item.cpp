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

int MapItem::CalculateStar() const {
    if (IsCompleteMapNightmareFullStar()) return star - ConfigMap::MaxNumberStarNightmare;
    if (IsCompleteMapNormalFullStar()) return star - ConfigMap::MaxNumberStarNormal;
    return star;
}

MapPlayData MapItem::CalculateNextDifficulty() const {
    if (IsCompleteMapNightmareFullStar()) return {id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (IsCompleteMapNormalFullStar()) return {id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    return {id, DifficultyType::NORMAL, GameMode::CAMPAIGN};
}
