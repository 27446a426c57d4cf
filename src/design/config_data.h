#pragma once

// How many of everything the tables hold.
struct ConfigHero {
    int maxNumberHero = 0;
};
struct ConfigItem {
    int maxNumberItem = 0;
};
struct ConfigMap {
    int maxNumberMap = 0;
    // The stars of a map count on over the difficulties: the most that each of them can bring it to.
    static constexpr int MaxNumberStarNormal = 3, MaxNumberStarNightmare = 6, MaxNumberStarChallenge = 9;
    // Whose first victories are reported, counted from 1.
    static constexpr int listMapNormalTracking[] = {3, 10, 12, 14, 15, 19, 20, 34, 35};
    static constexpr int listMapHellTracking[] = {5, 20, 35};
};
struct ConfigGuide {
    int maxNumberEnemy = 0;
    int maxNumberArcherTower = 0, maxNumberBarrackTower = 0, maxNumberMageTower = 0, maxNumberGolemTower = 0;
    int maxNumberTower = 0;  // of these four lines
};
struct ConfigData {
    int tournamentMaxNumberMap = 0, maxNumberRune = 0;
};
