#pragma once
#include "base/build_settings.h"
#include "base/saved_fields.h"

struct CupGift {
    int id = 0, type = 0, quantity = 0;
    void DescribeSaved(SavedFields& saved) { saved("0", id), saved("1", type), saved("2", quantity); }
};
using CupGifts = std::vector<CupGift>;

// The rules of the cup and its seasons, as the server sends them. A season has a time to play, then a pause in which
// battles can end but not begin. All times are in seconds by the server's clock.
struct CupRules {
    struct Season {
        int playSeconds = 0, pauseSeconds = 0;
        int64_t firstStart = 0;         // of the first season
        std::map<int, CupGifts> gifts;  // by the player's rank
        void DescribeSaved(SavedFields& saved) {
            saved("0", playSeconds), saved("1", pauseSeconds), saved("3", gifts), saved("4", firstStart);
        }
    } season;
    struct Battle {
        int items = 0;  // allowed uses of power items
        int map = 0;
        void DescribeSaved(SavedFields& saved) { saved("2", items), saved("3", map); }
    } battle;
    struct Energy {
        int packageSize = 0, price = 0;  // energy in a package, and its price in gems
        void DescribeSaved(SavedFields& saved) { saved("0", packageSize), saved("2", price); }
    } energy;
    struct Score {
        int perSecondEarly = 0;       // points for each second by which a wave is called early
        std::map<int, int> perEnemy;  // points for each kill, by enemy
        void DescribeSaved(SavedFields& saved) { saved("0", perSecondEarly), saved("1", perEnemy); }
    } score;
    struct GrandSeason {
        std::vector<int> tierPercents;  // where each tier ends; tiers begin after place 10
        std::map<int, CupGifts> gifts;  // 0: first place; 1: places 2 to 10; from 100: tiers
        void DescribeSaved(SavedFields& saved) { saved("0", tierPercents), saved("1", gifts); }
    } grandSeason;
    struct Hero {
        int banned = -1;  // a hero who cannot play this season; -1: none
        void DescribeSaved(SavedFields& saved) { saved("0", banned); }
    } hero;
    int version = 0;
    int64_t serverTime = 0;  // when the rules were sent
    void DescribeSaved(SavedFields& saved) {
        saved("0", version), saved("1", season), saved("2", battle), saved("3", energy), saved("6", serverTime);
        saved("7", score), saved("8", grandSeason), saved("9", hero);
    }

    int BannedHero() const { return BuildSettings::Instance().ignoreHeroBannedTournament ? -1 : hero.banned; }

    static constexpr int kSeasonsPerGrandSeason = 4;
    int SeasonAt(int64_t time) const;  // from 1; 0 before the first season
    int64_t PlayEnd(int season) const { return SeasonEnd(season) - this->season.pauseSeconds; }
    int64_t SeasonEnd(int season) const { return this->season.firstStart + season * SeasonLength(); }
    bool IsPaused(int64_t time) const;
    bool CanBePlayed(int64_t time) const {
        return version > 0 && season.firstStart > 0 && serverTime > 0 && !IsPaused(time);
    }

private:
    int64_t SeasonLength() const { return int64_t(season.playSeconds) + season.pauseSeconds; }
};
