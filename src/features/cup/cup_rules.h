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
        int play = 0, pause = 0;
        int64_t first = 0;              // when the very first one began
        std::map<int, CupGifts> gifts;  // by the rank in which it was played
        void DescribeSaved(SavedFields& saved) {
            saved("0", play), saved("1", pause), saved("3", gifts), saved("4", first);
        }
    } season;
    struct Battle {
        int items = 0;  // uses of power items
        int map = BuildSettings::Instance().mapTournamentLocalId;
        void DescribeSaved(SavedFields& saved) { saved("2", items), saved("3", map); }
    } battle;
    struct Energy {
        int package = 0, price = 0;  // what the player gets for his gems
        void DescribeSaved(SavedFields& saved) { saved("0", package), saved("2", price); }
    } energy;
    struct Score {
        int forEachSecond = 0;       // by which a wave was called early
        std::map<int, int> enemies;  // what each is worth
        void DescribeSaved(SavedFields& saved) { saved("0", forEachSecond), saved("1", enemies); }
    } score;
    struct GrandSeason {
        std::vector<int> percents;      // how far each of the tiers below the tenth place reaches
        std::map<int, CupGifts> gifts;  // 0: the first place, 1: the next nine, from 100: the tiers
        void DescribeSaved(SavedFields& saved) { saved("0", percents), saved("1", gifts); }
    } grandSeason;
    struct Hero {
        int resting = -1;  // who has this season off
        void DescribeSaved(SavedFields& saved) { saved("0", resting); }
    } hero;
    int version = 0;
    int64_t now = 0;  // when they were sent
    void DescribeSaved(SavedFields& saved) {
        saved("0", version), saved("1", season), saved("2", battle), saved("3", energy), saved("6", now);
        saved("7", score), saved("8", grandSeason), saved("9", hero);
    }

    int RestingHero() const { return BuildSettings::Instance().ignoreHeroBannedTournament ? -1 : hero.resting; }

    static constexpr int kSeasonsOfGrand = 4;
    int SeasonAt(int64_t time) const;  // from 1; 0 before the first
    int64_t EndOfPlay(int season) const { return EndOf(season) - this->season.pause; }
    int64_t EndOf(int season) const { return this->season.first + season * Length(); }
    bool IsPause(int64_t time) const;
    bool CanBePlayed(int64_t time) const { return version > 0 && season.first > 0 && now > 0 && !IsPause(time); }

private:
    int64_t Length() const { return int64_t(season.play) + season.pause; }
};
