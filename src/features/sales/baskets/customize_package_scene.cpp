#include "customize_package_scene.h"

#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/texts/phrases.h"
#include "features/sales/custom_pack_card_ui.h"
#include "features/sales/sale_on_map.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/cells.h"
#include "screens/popups.h"

REGISTER_COMPONENT(CustomizePackageScene)

struct CustomizePackageData : SaleData {
    CustomizePackageData() : SaleData("event_customize_package", EventType(57)) {}
};
REGISTER_SECTION(CustomizePackageData, .cloud = "cp", .load = 265)

static SaleData* Sale() { return &Profile<CustomizePackageData>(); }
static const PurchaseHandler purchases(ItemType::CUSTOMIZE_PACKAGE,
                                       SalePacks<CustomizePackageData>("customize_package"));
static const SaleOnMap onMap("CustomizePackageScene", "WorldMap/Baskets", Sale,
                             {.needsStore = false, .autoOpenOrder = 157});

static const DesignTable<CustomBundleItemData> basketPacks("EventDataLoader/customize_package_bundle");
static const HubHooks::Badge freeBasket(BadgeType::Baskets, [] {
    constexpr int kRequiredMap = 15;  // as for the button in content/screens/baskets.xml
    return basketPacks.Size() > 0 && Profile<Progress>().HasWonMap(kRequiredMap - 1) && Sale()->CanBuy(*basketPacks[0]);
});

LiveEventData& CustomizePackageScene::Data() const { return *Sale(); }

// One table for each basket, by the basket's id. Each row contains the choices for one slot.
static const DesignTable<CustomBundleItemData> basketChoices[] = {
    DesignTable<CustomBundleItemData>("EventDataLoader/customize_package_select_free"),
    DesignTable<CustomBundleItemData>("EventDataLoader/customize_package_select_ads"),
    DesignTable<CustomBundleItemData>("EventDataLoader/customize_package_select_1"),
    DesignTable<CustomBundleItemData>("EventDataLoader/customize_package_select_2"),
    DesignTable<CustomBundleItemData>("EventDataLoader/customize_package_select_3"),
    DesignTable<CustomBundleItemData>("EventDataLoader/customize_package_select_4")};
static std::vector<Gifts> ChoicesFor(const CustomBundleItemData& basket) {
    std::vector<Gifts> choices;
    if (size_t(basket.id) >= std::size(basketChoices)) return choices;
    for (const auto& row : basketChoices[basket.id])
        if (int(choices.size()) < basket.selectLimit) choices.push_back(row->GetGifts());
    return choices;
}

static std::string NameOf(const CustomBundleItemData& basket) {
    static const char* const numbers[] = {"", "I", "II", "III", "IV", "V", "VI"};
    return Phrases::GetText(basket.bundleName, {numbers[std::clamp(basket.id - 1, 0, 6)]});
}

void CustomizePackageScene::Show() {
    if (m_rows.empty()) {  // sorted only once, so that baskets do not move after a purchase
        m_rows = basketPacks.All();
        std::erase_if(m_rows, [](const auto& row) { return row->IsSoldForMoney() && !PaymentService::current; });
        std::ranges::stable_sort(m_rows, {}, [](const auto& row) { return std::pair(!Sale()->CanBuy(*row), row->id); });
    }
    const auto cards = GetCells<CustomPackCardUI>(*baskets, *basket, m_rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const bool isForVideo = m_rows[i]->ItemType() == ItemType::RewardVideo;
        const bool isFree = isForVideo && Profile<AdsData>().HasRemovedAds();
        const auto row = std::make_shared<CustomBundleItemData>(*m_rows[i]);
        row->SetItemType(ItemType::CUSTOMIZE_PACKAGE);
        const auto isAvailable = [row] { return Sale()->TimesBought(*row) < row->totalLimit; };
        cards[i]->ShowWithChoices(
            {.row = row,
             .title = isFree ? Phrases::GetText("event/customize_package_name_free") : NameOf(*row),
             .badge = row->profit < 1 ? "" : Phrases::GetText("event/customize_package_profit", {row->profit}),
             .boughtCount = Sale()->TimesBought(*row)},
            ChoicesFor(*row), isForVideo ? isAvailable : VideoAds::IsAvailable());
    }
    muteToggle->SetWithoutNotify(Sale()->IsMutedToday());
}

void CustomizePackageScene::SetMuted(int isMuted) { Sale()->SetMutedToday(isMuted != 0); }

void CustomizePackageScene::Explain() { Popups::ShowMessage(Phrases::GetText("event/customize_package_info")); }
