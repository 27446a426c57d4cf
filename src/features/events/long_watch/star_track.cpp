#include "star_track.h"

#include "design/goods/sale_bundle_item_data.h"
#include "design/row_count_check.h"
#include "long_watch_tables.h"
#include "player/profile.h"
#include "player/progress.h"

// By StarType; the second table is for owners of the pass.
static const DesignTable<ShopItemData> starGifts[][2] = {
    {{"EventDataLoader/great_war_campaign_normal", EachLine<ShopItemData>()},
     {"EventDataLoader/great_war_campaign_normal_pre", EachLine<ShopItemData>()}},
    {{"EventDataLoader/great_war_campaign_nightmare", EachLine<ShopItemData>()},
     {"EventDataLoader/great_war_campaign_nightmare_pre", EachLine<ShopItemData>()}},
    {{"EventDataLoader/great_war_campaign_challenge", EachLine<ShopItemData>()},
     {"EventDataLoader/great_war_campaign_challenge_pre", EachLine<ShopItemData>()}}};
static const RowCountCheck starTracks[] = {
    {starGifts[0][0], {starGifts[0][1]}}, {starGifts[1][0], {starGifts[1][1]}}, {starGifts[2][0], {starGifts[2][1]}}};

// Without its condition, a bonus would be there for everybody.
static Rows<SaleBundleItemData> ReadBonuses(const Table& table) {
    const auto bonuses = WithConditions()(table);
    for (const auto& bonus : bonuses)
        if (bonus->conditions.empty()) table.ThrowError(1, "bonus " + std::to_string(bonus->id) + " has no condition");
    return bonuses;
}
static const TableReader<SaleBundleItemData> readBonuses = ReadBonuses;
static const DesignTable starBonuses("EventDataLoader/great_war_campaign_bonus", readBonuses, std::size(starGifts));
static const DesignTable passBonuses("EventDataLoader/great_war_campaign_bonus_pre", readBonuses, std::size(starGifts));

static LongWatchData& LongWatch() { return Profile<LongWatchData>(); }

std::shared_ptr<const ShopItemData> StarTrack::RowAt(Slot slot) const {
    return starGifts[int(m_stars)][slot.row][slot.step + LongWatch().FirstStep(m_stars)];
}

std::shared_ptr<const SaleBundleItemData> StarTrack::BonusAt(Row row) const {
    return (row == FREE ? starBonuses : passBonuses)[int(m_stars)];
}

int StarTrack::OwnedStars() const { return Profile<Progress>().CountStars(m_stars); }

int StarTrack::TakenPercent() const {
    const int steps = StepCount() - 1;  // without the bonus
    int taken = 0;
    for (int step = 0; step < steps; ++step) taken += IsTaken({FREE, step}) + IsTaken({PAID, step});
    return steps > 0 ? taken * 100 / (2 * steps) : 0;
}

int StarTrack::StepCount() const {
    const int rows = starGifts[int(m_stars)][FREE].Size();
    return std::max(rows - LongWatch().FirstStep(m_stars), 0) + 1;
}

int StarTrack::Goal(int step) const {
    if (!IsBonus(step)) return RowAt({FREE, step})->currencyPrice;
    const auto bonus = BonusAt(FREE);
    return bonus->conditions.empty() ? 0 : bonus->conditions[0]->conditionValue;
}

bool StarTrack::HasPass() const { return LongWatch().HasPass(); }

bool StarTrack::IsReached(Slot slot) const {
    return IsBonus(slot.step) ? BonusAt(slot.row)->HasMetConditions() : OwnedStars() >= RowAt(slot)->currencyPrice;
}

bool StarTrack::IsTaken(Slot slot) const {
    return IsBonus(slot.step) ? LongWatch().IsBonusTaken(m_stars, slot.row == PAID)
                              : LongWatch().IsTaken(m_stars, RowAt(slot)->id);
}

Gifts StarTrack::GiftsAt(Slot slot) const {
    if (IsBonus(slot.step)) return BonusAt(slot.row)->GetGifts();
    const auto row = RowAt(slot);  // its ID is the number of the step, not of an item
    return {std::make_shared<BaseItem>(0, row->quantity, row->Type())};
}

void StarTrack::SetTaken(Slot slot) {
    if (IsBonus(slot.step)) LongWatch().SetBonusTaken(m_stars, slot.row == PAID);
    else LongWatch().SetTaken(m_stars, RowAt(slot)->id);
}

GiftTrack::Source StarTrack::SourceOf(Slot slot) const {
    if (IsBonus(slot.step)) return {"great_war_bonus", std::to_string(BonusAt(slot.row)->id)};
    return {"great_war_quest", ""};
}
