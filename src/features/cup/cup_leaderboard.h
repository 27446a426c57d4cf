#pragma once
#include "base/saved_fields.h"

// A player on a leaderboard of the cup. A rank is a league, not a position: after a season the best players move up a
// rank, and the worst move down. Other players choose these names: show them as plain text only.
struct CupEntry {
    std::string name, country;
    std::vector<int> heroes;
    std::map<int, int> skins;  // by hero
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

// A CupEntry as the server sends it in the grand season's leaderboards, with other keys.
struct CupGrandEntry : CupEntry {
    void DescribeSaved(SavedFields& saved) {
        saved("2", name), saved("3", country), saved("4", rank), saved("5", score), saved("6", heroes);
        saved("7", skins);
    }
};

// The player's data on the cup server.
struct CupPlayer {
    std::string name, country;
    int rank = 0, energy = 0;
    int64_t grandScore = 0;
    bool canRestoreName = false;  // a device without a name may use this one
    int vip = 0;
    void DescribeSaved(SavedFields& saved) {
        saved("1", name), saved("2", country), saved("4", rank), saved("5", energy), saved("6", grandScore);
        saved("7", canRestoreName), saved("8", vip);
    }
};

// A leaderboard of the cup. GROUP lists the player's opponents, who have the same rank. The others list the best
// players of all ranks.
class CupLeaderboard {
public:
    enum Kind { GROUP, SEASON, GRAND_SEASON, LAST_GRAND_SEASON };
    std::vector<CupEntry> entries;                  // best first
    int FindPlayer(const std::string& name) const;  // -1 if not listed
    // Estimates the position of a player below the last entry. 0 without a score.
    int64_t EstimatePosition(int64_t score) const;
};
