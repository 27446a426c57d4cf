#include "game_play_utils.h"
#include "battle.h"

#include "map_controller.h"

void GamePlayUtils::AddForceBullet(Ballistic& body, Vec2 start, Vec2 end, float seconds) {
    body.speed = Ballistic::LaunchSpeed(start, end, seconds, body.gravityScale);
    body.GetNode().SetLocalAngle(std::atan2(body.speed.y, body.speed.x) * 57.29578f);
}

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
