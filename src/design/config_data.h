#pragma once

// How many rows of each kind the design tables contain.
struct ConfigHero {
    int heroCount = 0;
};
struct ConfigItem {
    int itemCount = 0;
};
struct ConfigMap {
    int mapCount = 0;
    // A map gives three stars on each difficulty. These are the totals up to and including each difficulty.
    static constexpr int MaxNormalStars = 3, MaxNightmareStars = 6, MaxHellStars = 9;
    // Maps whose first victory is reported to analytics, counted from 1.
    static constexpr int trackedNormalMaps[] = {3, 10, 12, 14, 15, 19, 20, 34, 35};
    static constexpr int trackedHellMaps[] = {5, 20, 35};
};
struct ConfigCodex {
    int enemyCount = 0;
    int archerTowerCount = 0, barrackTowerCount = 0, mageTowerCount = 0, golemTowerCount = 0;
    int towerCount = 0;  // the sum of these four
};
struct ConfigData {
    int tournamentMapCount = 0, runeCount = 0;
};
