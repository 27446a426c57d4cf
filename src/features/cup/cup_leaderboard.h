#pragma once
#include "base/saved_fields.h"

// A player on one of the cup's boards. Names are only text: others have written them.
struct CupEntry {
    std::string name, country;
    std::vector<int> heroes;
    std::map<int, int> skins;  // of the heroes
    int64_t score = 0;
    int wave = 0, rank = 0;
    void DescribeSaved(SavedFields& saved) {
        saved("1", name), saved("2", country), saved("3", heroes), saved("4", score), saved("5", wave);
        saved("6", rank), saved("7", skins);
    }
    int SkinOf(int hero) const {
        const auto skin = skins.find(hero);
        return skin == skins.end() ? 0 : skin->second;
    }
};

// The same on the boards of a grand season.
struct CupGrandEntry : CupEntry {
    void DescribeSaved(SavedFields& saved) {
        saved("2", name), saved("3", country), saved("4", rank), saved("5", score), saved("6", heroes);
        saved("7", skins);
    }
};

// Who the player is to the server.
struct CupPlayer {
    std::string name, country;
    int rank = 0, energy = 0;
    int64_t grandScore = 0;
    bool canRestoreName = false;  // a device that has lost its name may take this one
    int vip = 0;
    void DescribeSaved(SavedFields& saved) {
        saved("1", name), saved("2", country), saved("4", rank), saved("5", energy), saved("6", grandScore);
        saved("7", canRestoreName), saved("8", vip);
    }
};

class CupLeaderboard {
public:
    enum Kind { GROUP, SEASON, GRAND_SEASON, LAST_GRAND_SEASON };
    std::vector<CupEntry> entries;                  // the best first
    int FindPlayer(const std::string& name) const;  // -1: he is not on it
    // About where somebody stands who is not on the list; 0 without a score.
    int64_t EstimatePosition(int64_t score) const;
};
