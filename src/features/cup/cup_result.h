#pragma once
#include "base/saved_fields.h"

// What happened in a cup battle. The server calculates the score itself, so only the saved fields are sent.
struct CupResult {
    int season = 1, waves = 0;
    int secondsEarly = 0;      // total time by which waves were called early
    std::map<int, int> kills;  // number of kills, by enemy
    int duration = 0;          // in seconds
    std::vector<int> heroes;
    std::map<int, int> skins;  // by hero
    void DescribeSaved(SavedFields& saved) {
        saved("1", season), saved("2", waves), saved("3", secondsEarly), saved("4", kills), saved("5", duration);
        saved("6", heroes), saved("7", skins);
    }

    int score = 0, gems = 0;
    static constexpr const char* scene = "TournamentResultScene";
};
