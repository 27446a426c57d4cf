#pragma once
#include "base/build_settings.h"
#include "base/saved_fields.h"

struct CupGift {
    int id = 0, type = 0, quantity = 0;
    void DescribeSaved(SavedFields& saved) { saved("0", id), saved("1", type), saved("2", quantity); }
};
using CupGifts = std::vector<CupGift>;

// The rules of the cup as the server sends them, and its seasons: each is played for a while, then there is a pause in
// which battles may end, but none begins. All times are seconds of the server.
struct CupRules {
    struct Season {
        int playSeconds = 0, pauseSeconds = 0;
        int64_t firstStart = 0;         // when the very first one began
        std::map<int, CupGifts> gifts;  // by the rank in which it was played
        void DescribeSaved(SavedFields& saved) {
            saved("0", playSeconds), saved("1", pauseSeconds), saved("3", gifts), saved("4", firstStart);
        }
    } season;
    struct Battle {
        int items = 0;  // uses of power items
        int map = BuildSettings::Instance().mapTournamentLocalId;
        void DescribeSaved(SavedFields& saved) { saved("2", items), saved("3", map); }
    } battle;
    struct Energy {
        int packageSize = 0, price = 0;  // what the player gets for his gems
        void DescribeSaved(SavedFields& saved) { saved("0", packageSize), saved("2", price); }
    } energy;
    struct Score {
        int perSecondEarly = 0;       // by which a wave was called early
        std::map<int, int> perEnemy;  // what each is worth
        void DescribeSaved(SavedFields& saved) { saved("0", perSecondEarly), saved("1", perEnemy); }
    } score;
    struct GrandSeason {
        std::vector<int> tierPercents;  // how far each of the tiers below the tenth place reaches
        std::map<int, CupGifts> gifts;  // 0: the first place, 1: the next nine, from 100: the tiers
        void DescribeSaved(SavedFields& saved) { saved("0", tierPercents), saved("1", gifts); }
    } grandSeason;
    struct Hero {
        int banned = -1;  // who has this season off
        void DescribeSaved(SavedFields& saved) { saved("0", banned); }
    } hero;
    int version = 0;
    int64_t serverTime = 0;  // when they were sent
    void DescribeSaved(SavedFields& saved) {
        saved("0", version), saved("1", season), saved("2", battle), saved("3", energy), saved("6", serverTime);
        saved("7", score), saved("8", grandSeason), saved("9", hero);
    }

    int BannedHero() const { return BuildSettings::Instance().ignoreHeroBannedTournament ? -1 : hero.banned; }

    static constexpr int kSeasonsPerGrandSeason = 4;
    int SeasonAt(int64_t time) const;  // from 1; 0 before the first
    int64_t PlayEnd(int season) const { return SeasonEnd(season) - this->season.pauseSeconds; }
    int64_t SeasonEnd(int season) const { return this->season.firstStart + season * SeasonLength(); }
    bool IsPaused(int64_t time) const;
    bool CanBePlayed(int64_t time) const {
        return version > 0 && season.firstStart > 0 && serverTime > 0 && !IsPaused(time);
    }

private:
    int64_t SeasonLength() const { return int64_t(season.playSeconds) + season.pauseSeconds; }
};
