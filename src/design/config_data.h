#pragma once

// How many of everything the tables hold.
struct ConfigHero {
    int heroCount = 0;
};
struct ConfigItem {
    int itemCount = 0;
};
struct ConfigMap {
    int mapCount = 0;
    // The stars of a map count on over the difficulties: the most that each of them can bring it to.
    static constexpr int MaxNormalStars = 3, MaxNightmareStars = 6, MaxHellStars = 9;
    // Whose first victories are reported, counted from 1.
    static constexpr int trackedNormalMaps[] = {3, 10, 12, 14, 15, 19, 20, 34, 35};
    static constexpr int trackedHellMaps[] = {5, 20, 35};
};
struct ConfigCodex {
    int enemyCount = 0;
    int archerTowerCount = 0, barrackTowerCount = 0, mageTowerCount = 0, golemTowerCount = 0;
    int towerCount = 0;  // of these four lines
};
struct ConfigData {
    int tournamentMapCount = 0, runeCount = 0;
};
