#include "season_sale_scene.h"

#include "base/store.h"
#include "design/base_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/sales/sale_on_map.h"
#include "player/base_user.h"
#include "screens/cells.h"
#include "screens/popups.h"

REGISTER_COMPONENT(SeasonSaleScene)

struct FlashSaleData : SaleData {
    FlashSaleData() : SaleData("event_flash_sale", EventType::FLASH_SALE_PERSONAL) {}
};
struct BlackFridayData : SaleData {
    BlackFridayData() : SaleData("event_black_friday", EventType::BLACK_FRIDAY_PERSONAL) {}
};
REGISTER_SECTION(FlashSaleData, .cloud = "fs", .load = 265)
REGISTER_SECTION(BlackFridayData, .cloud = "bf", .load = 265)

static const PurchaseTable packs[] = {{ItemType::FLASH_SALE_PERSONAL, SalePacks<FlashSaleData>("flash_sale")},
                                      {ItemType::FLASH_SALE_LIMITED_HERO, SalePacks<FlashSaleData>("flash_sale")},
                                      {ItemType::FLASH_SALE_LIMITED_SKIN, SalePacks<FlashSaleData>("flash_sale")},
                                      {ItemType::FLASH_SALE_LIMITED_OTHER, SalePacks<FlashSaleData>("flash_sale")},
                                      {ItemType::BlackFridarPersonal, SalePacks<BlackFridayData>("black_friday")},
                                      {ItemType::BlackFridayLimitedHero, SalePacks<BlackFridayData>("black_friday")},
                                      {ItemType::BlackFridayLimitedSkin, SalePacks<BlackFridayData>("black_friday")},
                                      {ItemType::BlackFridayLimitedOther, SalePacks<BlackFridayData>("black_friday")}};

static SaleData* Flash() { return &Profile<FlashSaleData>(); }
static SaleData* Friday() { return &Profile<BlackFridayData>(); }
static const SaleOnMap flashOnMap("FlashSaleScene", "WorldMap/FlashSale", Flash);
static const SaleOnMap fridayOnMap("BlackFridayEventScene", "WorldMap/BlackFriday", Friday, {.comesFrom = 5});

struct SeasonSaleScene::Sale {
    EventType event;
    SaleOnMap::Get data;
    LocalDataType table;  // its first pack is the one with the large picture
    const char* details;
};

const SeasonSaleScene::Sale& SeasonSaleScene::Find() const {
    static const Sale sales[] = {
        {EventType::FLASH_SALE_PERSONAL, Flash, LocalDataType::FLASH_SALE_BUNDLE, "event/flash_sale_info"},
        {EventType::BLACK_FRIDAY_PERSONAL, Friday, LocalDataType::BLACK_FRIDAY_BUNDLE, "event/black_friday_info"}};
    return *std::ranges::find(sales, sale, &Sale::event);
}

LiveEventData& SeasonSaleScene::Data() const { return *Find().data(); }

void SeasonSaleScene::OnCreate() { personal->changed.Add<&SeasonSaleScene::Show>(this); }

void SeasonSaleScene::Show() {
    auto rows = BaseData::Instance().GetAllLocalData<SaleBundleItemData>(Find().table);
    if (rows.empty() || !Store::current) return;
    const SaleData& sale = *Find().data();
    const auto packOf = [&](const auto& row) {
        return SaleCardUI::Pack{.row = row,
                                .badge = Phrases::GetText("event/sale_off", {row->GetSaleOffPercentDisplay()}),
                                .left = row->limitTotalNumber > 1 ? sale.Left(*row) : -1};
    };
    SaleCardUI::Pack first = packOf(rows[0]);
    first.picture = personalPicture;
    personal->Show(first);

    // Heroes, then skins, then the rest, of each kind first what he can still buy.
    rows.erase(rows.begin());
    std::ranges::stable_sort(rows, {}, [&](const auto& row) { return std::pair(row->Type(), !sale.CanBuy(*row)); });
    const auto cards = Cells<SaleCardUI>(*shelf, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Show(packOf(rows[i]));
        cards[i]->changed.Set<&SeasonSaleScene::Show>(this);
    }
}

void SeasonSaleScene::Explain() {
    Popups::ShowNotifyRequireLargePopup(Phrases::GetText("popup/title_require"), Phrases::GetText(Find().details));
}
