#include "map_item.h"

void MapItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("s", stars);
    saved.WriteOnly("r", requireMapId);
}

void MapItem::ApplyStored(const BaseItem* stored) {
    BaseItem::ApplyStored(stored);
    if (const auto* map = dynamic_cast<const MapItem*>(stored)) stars = std::max(map->stars, 0);
}

MapSelection MapItem::CalculateNextDifficulty() const {
    if (HasAllNightmareStars()) return {id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (HasAllNormalStars()) return {id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    return {id, DifficultyType::NORMAL, GameMode::CAMPAIGN};
}
