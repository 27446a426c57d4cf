#include "cup_data.h"

#include "player/base_user.h"

void CupData::Keep(const CupResult& result) {
    bestScore = std::max(bestScore, float(result.score));
    const bool isBetter = !waiting || waiting->season < result.season || waitingScore < result.score;
    if (isBetter) waiting = std::make_shared<CupResult>(result), waitingScore = result.score;
    AddStackSaveData();
}

void CupData::Forget() {
    waiting = nullptr, waitingScore = 0;
    AddStackSaveData();
}

REGISTER_SECTION(CupData, .load = 140)
