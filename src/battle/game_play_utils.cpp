#include "game_play_utils.h"

#include "battle.h"
#include "map_controller.h"

Vec2 GamePlayUtils::HandleCheckNearestPosition(Vec2 place, Vec2 unit) {
    return HandleCheckNearestPositionInRange(place, unit, 1e9f);
}

Vec2 GamePlayUtils::HandleCheckNearestPositionInRange(Vec2 place, Vec2 tower, float range) {
    constexpr int kSteps = 30;
    for (int i = 0; i < kSteps; ++i) {
        const Vec2 point = place + (tower - place) * (float(i) / kSteps);
        if ((point - tower).Length() <= range && Battle::Now().map->IsWalkable(point)) return point;
    }
    return tower;
}

float GamePlayUtils::GetGoldSpentBuyBack(int heroLevel, int buyBacks, float cooldownLeft) {
    return cooldownLeft * 100 + float(heroLevel * buyBacks * 50);
}

LocalDataType GamePlayUtils::GetEnemyDataType(DifficultyType difficulty) {
    switch (difficulty) {
        case DifficultyType::HELL:
            return LocalDataType::EnemyChallenge;
        case DifficultyType::NIGHTMARE:
            return LocalDataType::EnemyHard;
        default:
            return LocalDataType::EnemyNormal;
    }
}
