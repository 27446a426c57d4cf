#include "challenge_data.h"

#include "design/table.h"

void ChallengeData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("map_id", MapId);
}

void ChallengeData::AddData(const Row& row) {
    ChallengeCondition& condition = Conditions.emplace_back();
    row.Read("condition_value", condition.ConditionValue);
    row.Read("condition_type", condition.conditionType);
}

bool ChallengeCondition::IsPass(const MapDataUse& use) const {
    const int towers = use.Barrack + use.Archer + use.Golem + use.Mage;
    switch (conditionType) {
        case ChallengeConditionType::BARRACK:
            return use.Barrack <= ConditionValue;
        case ChallengeConditionType::ARCHER:
            return use.Archer <= ConditionValue;
        case ChallengeConditionType::GOLEM:
            return use.Golem <= ConditionValue;
        case ChallengeConditionType::MAGE:
            return use.Mage <= ConditionValue;
        case ChallengeConditionType::POWER_UP:
            return use.PowerUp <= ConditionValue;
        case ChallengeConditionType::HERO_USE:
            return use.HeroUse <= ConditionValue;
        case ChallengeConditionType::HEART:
            return use.Heart >= ConditionValue;
        case ChallengeConditionType::ONLY_BARRACK:
            return towers == use.Barrack;
        case ChallengeConditionType::ONLY_ARCHER:
            return towers == use.Archer;
        case ChallengeConditionType::ONLY_GOLEM:
            return towers == use.Golem;
        case ChallengeConditionType::ONLY_MAGE:
            return towers == use.Mage;
        default:
            return true;
    }
}
