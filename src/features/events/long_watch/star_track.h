#pragma once
#include "features/passes/gift_track.h"
#include "long_watch_data.h"

// The track of one difficulty. Its last step is the gift for all of its stars.
class StarTrack : public GiftTrack {
public:
    explicit StarTrack(StarType stars) : m_stars(stars) {}
    StarType Stars() const { return m_stars; }
    int Owned() const;
    int Percent() const;  // of its gifts that he has taken, but for the last

    int Steps() const override;
    int Goal(int step) const override;
    bool IsHolder() const override;
    bool IsReached(Place place) const override;
    bool IsTaken(Place place) const override;
    Gifts GiftsAt(Place place) const override;
    void SetTaken(Place place) override;
    const char* Source(Place place) const override {
        return IsBonus(place.step) ? "great_war_bonus" : "great_war_quest";
    }
    bool CanTakeBonus() const { return CanTake({FREE, Steps() - 1}) || CanTake({PAID, Steps() - 1}); }

private:
    bool IsBonus(int step) const { return step == Steps() - 1; }
    std::shared_ptr<const ShopItemData> RowAt(Place place) const;
    std::shared_ptr<const SaleBundleItemData> BonusAt(Row row) const;
    StarType m_stars;
};
