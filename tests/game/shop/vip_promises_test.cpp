#include "../played_screens.h"
#include "design/goods/shop_tables.h"
#include "design/goods/vip_service.h"
#include "features/shop/shop_tabs.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchase_table.h"

// Percents of small sums: what is left of them when nothing is paid in parts.
class VipPromises : public PlayedScreens {
protected:
    VipPromises() { Profile<Progress>().UnlockLandMine(); }
};

TEST_F(VipPromises, AreFeltOnWhatTheyAreFor) {
    for (int level = 1; level < Tables::vipLevels.Size(); ++level) {
        SCOPED_TRACE(level);
        Profile<Money>().SetVipPoint(VipService::GetVipPoint(float(level)));
        const VipItemData& card = *Tables::vipLevels[level];
        if (card.GetBuff(VipBuffType::ReducePriceBuyPowerItem)) {
            for (const auto& item : GoodsOn(ShopTab::ITEMS))
                if (const auto* kind = PurchaseTable::Find(*item); kind && item->ItemType() == ItemType::Power) {
                    EXPECT_LT(kind->price(*item).quantity, item->GetSpentItem().quantity) << item->id;
                }
        }
        for (const auto& pack : GoodsOn(ShopTab::CRYSTALS))
            if (pack->ItemType() == ItemType::Crystal) {
                EXPECT_GT(pack->GetGiftBonusFromVip({VipBuffType::BonusCrystalBuyShop}).quantity, pack->quantity);
            }
        for (const auto& mine : Tables::mineLevels.All())  // half full
            EXPECT_GE(std::lround(float(mine->storage) / 2 * Tables::vipMine[level - 1]->value / 100), 1);
    }
}
