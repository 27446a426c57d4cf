#pragma once
#include "gift_track.h"
#include "player/record.h"

// The levels of a pass. Points are a running total, and a level ends when they reach its end points.
struct PassLevels {
    int firstLevel = 0;          // at the start of a season
    std::vector<int> endPoints;  // by level, from firstLevel on
    int LastLevel() const { return int(endPoints.size()); }
    int EndPointsOf(int level) const;
};

// A player's progress in a pass, and the gifts taken.
class PassProgress : public Record {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_taken[GiftTrack::FREE]), saved("01", m_taken[GiftTrack::PAID]), saved("02", hasPass);
        saved("03", level), saved("04", points);
    }

    void AddPoints(int number, const PassLevels& levels);
    void AddLevels(int number, const PassLevels& levels);  // points within the current level are lost
    bool IsTaken(GiftTrack::Row row, int ofLevel) const;
    void SetTaken(GiftTrack::Row row, int ofLevel);

    bool hasPass = false;
    int level = 0, points = 0;

private:
    std::vector<int> m_taken[2];  // levels whose gift is taken, by row
};
