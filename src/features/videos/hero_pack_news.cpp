#include "hero_pack_news.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "base/log.h"
#include "design/base_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/shop/shop_packs.h"
#include "player/shop/payments.h"

void HeroPackNews::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (time.IsSyncedTimeWithServer() && LivedTime::BringBack(m_next, time.NowInSeconds(), GameClock::DAY_SECONDS))
        SaveSoon();
}

bool HeroPackNews::IsDue() {
    constexpr int kChallengers = 12;
    const GameClock& time = GameClock::Instance();
    const auto pack =
        BaseData::Instance().GetLocalData<SaleBundleItemData>(LocalDataType::ShopSaleBundle, kChallengers);
    if (!pack || !ShopPack::IsOpen(*pack) || Profile<Payments>().Has(pack->productID) ||
        !time.IsSyncedTimeWithServer() || m_next >= time.NowInSeconds())
        return false;
    m_next = time.GetEndTimeOfDaySeconds();
    SaveSoon();
    Log::Info("[Ads] Time seconds next show ads: " + std::to_string(m_next));
    return true;
}
