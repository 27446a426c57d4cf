#include "star_track.h"

#include "design/goods/sale_bundle_item_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "watch_tables.h"

// By StarType, for everybody and for holders of the pass.
static const DesignTable<ShopItemData> starGifts[][2] = {
    {{"EventDataLoader/great_war_campaign_normal", Each<ShopItemData>()},
     {"EventDataLoader/great_war_campaign_normal_pre", Each<ShopItemData>()}},
    {{"EventDataLoader/great_war_campaign_nightmare", Each<ShopItemData>()},
     {"EventDataLoader/great_war_campaign_nightmare_pre", Each<ShopItemData>()}},
    {{"EventDataLoader/great_war_campaign_challenge", Each<ShopItemData>()},
     {"EventDataLoader/great_war_campaign_challenge_pre", Each<ShopItemData>()}}};
static const DesignTable starBonuses("EventDataLoader/great_war_campaign_bonus", WithConditions());
static const DesignTable holderBonuses("EventDataLoader/great_war_campaign_bonus_pre", WithConditions());

static LongWatchData& Watch() { return Profile<LongWatchData>(); }

std::shared_ptr<const ShopItemData> StarTrack::RowAt(Place place) const {
    return starGifts[int(m_stars)][place.row][place.step + Watch().Start(m_stars)];
}

std::shared_ptr<const SaleBundleItemData> StarTrack::BonusAt(Row row) const {
    return (row == FREE ? starBonuses : holderBonuses)[int(m_stars)];
}

int StarTrack::Owned() const { return Profile<Progress>().GetNumberStar(m_stars); }

int StarTrack::Percent() const {
    int taken = 0, all = 0;
    for (int step = 0; !IsBonus(step); ++step, all += 2) taken += IsTaken({FREE, step}) + IsTaken({PAID, step});
    return all > 0 ? taken * 100 / all : 0;
}

int StarTrack::Steps() const {
    const int rows = starGifts[int(m_stars)][FREE].Size();
    return std::max(rows - Watch().Start(m_stars), 0) + 1;
}

int StarTrack::Goal(int step) const {
    if (!IsBonus(step)) return RowAt({FREE, step})->itemBuyQuantity;
    const auto bonus = BonusAt(FREE);
    return bonus->conditions.empty() ? 0 : bonus->conditions[0]->conditionValue;
}

bool StarTrack::IsHolder() const { return Watch().HasPass(); }

bool StarTrack::IsReached(Place place) const {
    return IsBonus(place.step) ? BonusAt(place.row)->IsPassCondition() : Owned() >= RowAt(place)->itemBuyQuantity;
}

bool StarTrack::IsTaken(Place place) const {
    return IsBonus(place.step) ? Watch().IsBonusTaken(m_stars, place.row == PAID)
                               : Watch().IsTaken(m_stars, RowAt(place)->id);
}

Gifts StarTrack::GiftsAt(Place place) const {
    if (IsBonus(place.step)) return BonusAt(place.row)->GetGifts();
    const auto row = RowAt(place);  // its id is the number of the step, not that of a thing
    return {std::make_shared<BaseItem>(0, row->quantity, row->Type())};
}

void StarTrack::SetTaken(Place place) {
    if (IsBonus(place.step)) Watch().SetBonusTaken(m_stars, place.row == PAID);
    else Watch().SetTaken(m_stars, RowAt(place)->id);
}
