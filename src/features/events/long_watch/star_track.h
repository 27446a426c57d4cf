#pragma once
#include "features/passes/gift_track.h"
#include "long_watch_data.h"

// The gift track of one difficulty. Its last step is a bonus for winning all stars.
class StarTrack : public GiftTrack {
public:
    explicit StarTrack(StarType stars) : m_stars(stars) {}
    StarType Stars() const { return m_stars; }
    int OwnedStars() const;
    int TakenPercent() const;  // share of the gifts taken, without the bonus

    int StepCount() const override;
    int Goal(int step) const override;
    bool HasPass() const override;
    bool IsReached(Slot slot) const override;
    bool IsTaken(Slot slot) const override;
    Gifts GiftsAt(Slot slot) const override;
    void SetTaken(Slot slot) override;
    Source SourceOf(Slot slot) const override;
    bool CanTakeBonus() const { return CanTake({FREE, StepCount() - 1}) || CanTake({PAID, StepCount() - 1}); }

private:
    bool IsBonus(int step) const { return step == StepCount() - 1; }
    std::shared_ptr<const ShopItemData> RowAt(Slot slot) const;
    std::shared_ptr<const SaleBundleItemData> BonusAt(Row row) const;
    StarType m_stars;
};
