#pragma once
#include "base/types/game_mode.h"
#include "base/types/local_data_type.h"
#include "engine/engine.h"

// Small rules that many parts of the battle share.
class GamePlayUtils {
public:
    static Vec3 OnGround(Vec2 place) { return {place.x, place.y, place.y / 10}; }  // what is lower stands nearer

    // Where one can walk: there, or the first such place on the way back to the unit.
    static Vec2 HandleCheckNearestPosition(Vec2 place, Vec2 unit);
    static Vec2 HandleCheckNearestPositionInRange(Vec2 place, Vec2 tower, float range);

    static float GetGoldSpentBuyBack(int heroLevel, int buyBacks, float cooldownLeft);
    static LocalDataType GetEnemyDataType(DifficultyType difficulty);
};
