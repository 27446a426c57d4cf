#include "season_sale_scene.h"

#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/sales/sale_on_map.h"
#include "player/profile.h"
#include "screens/cells.h"
#include "screens/popups.h"

REGISTER_COMPONENT(SeasonSaleScene)

struct FlashSaleData : SaleData {
    FlashSaleData() : SaleData("event_flash_sale", EventType(47)) {}
};
struct BlackFridayData : SaleData {
    BlackFridayData() : SaleData("event_black_friday", EventType(31)) {}
};
REGISTER_SECTION(FlashSaleData, .cloud = "fs", .load = 265)
REGISTER_SECTION(BlackFridayData, .cloud = "bf", .load = 265)

static const PurchaseHandler packs[] = {
    {ItemType::FLASH_SALE_PERSONAL, SalePacks<FlashSaleData>("flash_sale")},
    {ItemType::FLASH_SALE_LIMITED_HERO, SalePacks<FlashSaleData>("flash_sale")},
    {ItemType::FLASH_SALE_LIMITED_SKIN, SalePacks<FlashSaleData>("flash_sale")},
    {ItemType::FLASH_SALE_LIMITED_OTHER, SalePacks<FlashSaleData>("flash_sale")},
    {ItemType::BlackFridarPersonal, SalePacks<BlackFridayData>("black_friday")},
    {ItemType::BlackFridayLimitedHero, SalePacks<BlackFridayData>("black_friday")},
    {ItemType::BlackFridayLimitedSkin, SalePacks<BlackFridayData>("black_friday")},
    {ItemType::BlackFridayLimitedOther, SalePacks<BlackFridayData>("black_friday")}};

static SaleData* Flash() { return &Profile<FlashSaleData>(); }
static SaleData* Friday() { return &Profile<BlackFridayData>(); }
static const SaleOnMap flashOnMap("FlashSaleScene", "WorldMap/FlashSale", Flash, {.autoOpenOrder = 161});
static const SaleOnMap fridayOnMap("BlackFridayEventScene", "WorldMap/BlackFriday", Friday,
                                   {.autoOpenOrder = 154, .autoOpenAfterMap = 5});

static const DesignTable<SaleBundleItemData> flashPacks("EventDataLoader/flash_sale_bundle");
static const DesignTable<SaleBundleItemData> fridayPacks("EventDataLoader/black_friday_bundle");

struct SeasonSaleScene::Sale {
    SeasonSale kind;
    SaleOnMap::GetSale data;
    const DesignTable<SaleBundleItemData>& packs;  // the first one is the featured pack
    const char* details;
};

const SeasonSaleScene::Sale& SeasonSaleScene::CurrentSale() const {
    static const Sale sales[] = {{SeasonSale::FLASH, Flash, flashPacks, "event/flash_sale_info"},
                                 {SeasonSale::BLACK_FRIDAY, Friday, fridayPacks, "event/black_friday_info"}};
    return *std::ranges::find(sales, sale, &Sale::kind);
}

LiveEventData& SeasonSaleScene::Data() const { return *CurrentSale().data(); }

void SeasonSaleScene::Show() {
    auto rows = CurrentSale().packs.All();
    if (rows.empty() || !PaymentService::current) return;
    const SaleData& data = *CurrentSale().data();
    const auto packOf = [&](const auto& row) {
        return SaleCardUI::Pack{.row = row,
                                .badge = Phrases::GetText("event/sale_off", {row->GetDiscountPercent()}),
                                .boughtCount = row->totalLimit > 1 ? data.TimesBought(*row) : -1};
    };
    SaleCardUI::Pack first = packOf(rows[0]);
    first.picture = featuredPicture;
    featuredCard->Show(first);

    // Heroes, then skins, then the rest. Within each type, packs that the player can still buy come first.
    rows.erase(rows.begin());
    std::ranges::stable_sort(rows, {}, [&](const auto& row) { return std::pair(row->Type(), !data.CanBuy(*row)); });
    const auto cards = GetCells<SaleCardUI>(*cardList, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->Show(packOf(rows[i]));
}

void SeasonSaleScene::Explain() { Popups::ShowMessage(Phrases::GetText(CurrentSale().details)); }
