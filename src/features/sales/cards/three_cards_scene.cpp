#include "three_cards_scene.h"

#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/offers/starter_pack.h"
#include "features/sales/custom_pack_card_ui.h"
#include "features/sales/sale_on_map.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/cells.h"

REGISTER_COMPONENT(ThreeCardsScene)

struct ThreeCardsData : SaleData {
    ThreeCardsData() : SaleData("event_flash_sale_2023", EventType(69)) {}
};
REGISTER_SECTION(ThreeCardsData, .cloud = "f3", .load = 265)

static const DesignTable cardPacks("EventDataLoader/_flashSale2023BundleCsvs",
                                   FolderTables(ItemsById<ThreeCardsPackData>()));
static const DesignTable cardChoices("EventDataLoader/_flashSale2023SelectGiftCsvs",
                                     FolderTables(ItemsById<GiftChoiceData>()));
static int Variant() {
    return RemoteValues::Instance().GetVariant("flash_sale_2023_variant_index",
                                               std::min(cardPacks.Size(), cardChoices.Size()));
}

// Variants 0 and 2 need only a won map. The others are for players who have let the starter pack expire.
static constexpr int kRequiredMap = 5;
static bool IsForPlayer() {
    if (Variant() == 0 || Variant() == 2) return Profile<Progress>().HasWonMap(kRequiredMap - 1);
    const StarterPack& starter = Profile<StarterPack>();
    return !starter.HasPurchased() && starter.HasEnded();
}

static SaleData* Sale() { return &Profile<ThreeCardsData>(); }
static const PurchaseHandler packs(ItemType::FlashSale2023, SalePacks<ThreeCardsData>("flash_sale_2023"));
static const SaleOnMap onMap("FlashSale2023Scene", "WorldMap/ThreeCards", Sale,
                             {.isEligible = IsForPlayer, .autoOpenOrder = 156, .autoOpenAfterMap = kRequiredMap});

LiveEventData& ThreeCardsScene::Data() const { return *Sale(); }

void ThreeCardsScene::Show() {
    const auto& rows = cardPacks[Variant()]->rows;
    const auto& choices = cardChoices[Variant()]->rows;
    if (rows.size() != choices.size() || !PaymentService::current) return;
    const auto cards = GetCells<CustomPackCardUI>(*cardList, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const auto& row = rows[i];
        cards[i]->ShowWithChoices(
            {.row = row,
             .title = Phrases::GetText("event/flash_sale_2023_bundle_" + std::to_string(row->id) + "_name"),
             .picture = pictures.at(i % pictures.size()),
             .badge = Phrases::GetText("event/sale_off", {row->discount}),
             .boughtCount = Sale()->TimesBought(*row)},
            {choices[i]->GetChoices()});
    }
}
