#include "challenge_data.h"

#include "design/table.h"

void ChallengeData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("map_id", mapId);
}

void ChallengeData::AddData(const Row& row) {
    ChallengeCondition& condition = conditions.emplace_back();
    row.Read("condition_value", condition.conditionValue);
    row.Read("condition_type", condition.conditionType);
    if (condition.conditionType < ChallengeConditionType::BARRACK ||
        condition.conditionType > ChallengeConditionType::NONE)
        row.ThrowError("condition_type", "a number of ChallengeConditionType");
}

bool ChallengeCondition::IsMet(const BattleUsage& use) const {
    const int towers = use.barrack + use.archer + use.golem + use.mage;
    switch (conditionType) {
        case ChallengeConditionType::BARRACK:
            return use.barrack <= conditionValue;
        case ChallengeConditionType::ARCHER:
            return use.archer <= conditionValue;
        case ChallengeConditionType::GOLEM:
            return use.golem <= conditionValue;
        case ChallengeConditionType::MAGE:
            return use.mage <= conditionValue;
        case ChallengeConditionType::POWER_UP:
            return use.powerUp <= conditionValue;
        case ChallengeConditionType::HERO_USE:
            return use.heroUse <= conditionValue;
        case ChallengeConditionType::HEART:
            return use.heart >= conditionValue;
        case ChallengeConditionType::ONLY_BARRACK:
            return towers == use.barrack;
        case ChallengeConditionType::ONLY_ARCHER:
            return towers == use.archer;
        case ChallengeConditionType::ONLY_GOLEM:
            return towers == use.golem;
        case ChallengeConditionType::ONLY_MAGE:
            return towers == use.mage;
        default:
            return true;
    }
}
