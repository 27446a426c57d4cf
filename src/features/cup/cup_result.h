#pragma once
#include "base/saved_fields.h"

// What happened in a battle of the cup. The server counts the points itself: only what is saved is sent.
struct CupResult {
    int season = 1, waves = 0;
    int secondsEarly = 0;      // by which waves were called before their time
    std::map<int, int> kills;  // how many of each enemy
    int duration = 0;          // it lasted
    std::vector<int> heroes;
    std::map<int, int> skins;  // of the heroes
    void DescribeSaved(SavedFields& saved) {
        saved("1", season), saved("2", waves), saved("3", secondsEarly), saved("4", kills), saved("5", duration);
        saved("6", heroes), saved("7", skins);
    }

    int score = 0, gems = 0;
    static constexpr const char* scene = "TournamentResultScene";
};
