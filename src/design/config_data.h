#pragma once

// How many of everything the tables hold.
struct ConfigHero {
    int MaxNumberHero = 0;
};
struct ConfigItem {
    int MaxNumberItem = 0;
};
struct ConfigMap {
    int MaxNumberMap = 0;
    // The stars of a map count on over the difficulties: the most that each of them can bring it to.
    static constexpr int MaxNumberStarNormal = 3, MaxNumberStarNightmare = 6, MaxNumberStarChallenge = 9;
    // Whose first victories are reported.
    static constexpr int listMapNormalTracking[] = {3, 10, 12, 14, 15, 19, 20, 34, 35};
    static constexpr int listMapHellTracking[] = {5, 20, 35};
};
struct ConfigGuide {
    int MaxNumberEnemy = 0;
    int MaxNumberArcherTower = 0, MaxNumberBarrackTower = 0, MaxNumberMageTower = 0, MaxNumberGolemTower = 0;
    int MaxNumberTower = 0;  // of these four lines
};
struct ConfigQuest {
    int MaxNumberQuest = 0, MaxNumberDailyQuest = 0, MaxNumberWeeklyQuest = 0;
    int MaxNumberRefundQuest = 0, MaxNumberRefundCountQuest = 0;
    int MaxNumberBattleOrderDailyQuest = 0, MaxNumberBattleOrderAdvanceQuest = 0;
    int MaxNumberEnhanceSupportDailyQuest = 0, MaxNumberEnhanceSupportAdvanceQuest = 0;
    int MaxNumberPoolPartyDailyQuest = 0, MaxNumberPoolPartyWeeklyQuest = 0;
    int MaxNumberBpSeason2DailyQuest = 0, MaxNumberStarGuardiansQuest = 0;
};
struct ConfigData {
    int TournamentMaxNumberMap = 0, MaxNumberRune = 0;
};
