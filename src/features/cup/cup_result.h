#pragma once
#include "base/saved_fields.h"

// What happened in a battle of the cup. The server counts the points itself: only what is saved is sent.
struct CupResult {
    int season = 1, waves = 0;
    int secondsEarly = 0;       // by which waves were called before their time
    std::map<int, int> beaten;  // how many of each enemy
    int seconds = 0;            // it lasted
    std::vector<int> heroes;
    std::map<int, int> skins;  // of the heroes
    void DescribeSaved(SavedFields& saved) {
        saved("1", season), saved("2", waves), saved("3", secondsEarly), saved("4", beaten), saved("5", seconds);
        saved("6", heroes), saved("7", skins);
    }

    int score = 0, gems = 0;
    static constexpr const char* scene = "TournamentResultScene";
};
