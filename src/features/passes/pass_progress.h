#pragma once
#include "gift_track.h"
#include "player/record.h"

// The levels of a pass. Points are a running total, and each level is left when they reach its end.
struct PassLevels {
    int firstLevel = 0;          // of a new season
    std::vector<int> endPoints;  // from the first level on; as many as the number of the last
    int LastLevel() const { return int(endPoints.size()); }
    int EndPointsOf(int level) const;
};

// How far a player has come with a pass, and which gifts he has taken.
class PassProgress : public Record {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_taken[GiftTrack::FREE]), saved("01", m_taken[GiftTrack::PAID]), saved("02", hasPass);
        saved("03", level), saved("04", points);
    }
    void InitData() override { *this = PassProgress(); }

    void AddPoints(int number, const PassLevels& levels);
    void AddLevels(int number, const PassLevels& levels);  // the points of the present one count no more
    bool IsTaken(GiftTrack::Row row, int ofLevel) const;
    void SetTaken(GiftTrack::Row row, int ofLevel);

    bool hasPass = false;
    int level = 0, points = 0;

private:
    std::vector<int> m_taken[2];  // levels, by row
};
