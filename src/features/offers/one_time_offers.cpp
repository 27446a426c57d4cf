#include "one_time_offers.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "base/payment_service.h"
#include "base/types/item_type.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/design_table.h"
#include "player/profile.h"
#include "player/shop/purchase_handler.h"
#include "triggered_offers.h"

constexpr int64_t kDurationSeconds = 3600;

// All rows of a map form its offer. Rows with the same "item_id" form one bundle in it.
static MutableRows<OneTimeOfferItemData> ReadOneTimeOffers(const Table& table) {
    MutableRows<OneTimeOfferItemData> offers;
    std::map<std::pair<int, int>, std::shared_ptr<SaleOneTimeOfferItemData>> bundles;
    for (const Row row : table) {
        const int map = row.ReadRequired<int>("unlock_map_id");
        auto& bundle = bundles[{map, row.ReadRequired<int>("item_id")}];
        if (!bundle) {
            bundle = std::make_shared<SaleOneTimeOfferItemData>();
            bundle->ParseData(row);
            bundle->mapId = map;
            auto offer = std::ranges::find_if(offers, [&](const auto& one) { return one->unlockMapId == map; });
            if (offer == offers.end()) {
                offers.push_back(std::make_shared<OneTimeOfferItemData>());
                offer = offers.end() - 1;
                (*offer)->unlockMapId = map;
            }
            (*offer)->itemList.push_back(bundle);
        }
        bundle->SetType(row.ReadRequired<int>("item_type"));
        bundle->AddData(row);
    }
    return offers;
}

static const DesignTable mapOffers("FlashSaleCampaignDataLoader/oneTimeOffer",
                                   ReadWithSteps<OneTimeOfferItemData>(ReadOneTimeOffers));

Rows<SaleOneTimeOfferItemData> OneTimeOffers::PacksOf(int map) {
    Rows<SaleOneTimeOfferItemData> packs;
    for (const auto& offer : mapOffers)
        if (offer->unlockMapId == map) packs = offer->itemList;
    if (!PaymentService::current) std::erase_if(packs, [](const auto& pack) { return pack->IsSoldForMoney(); });
    return packs;
}

void OneTimeOffers::Open(int map) {
    const bool hasOffer = std::ranges::any_of(mapOffers, [map](const auto& row) { return row->unlockMapId == map; });
    if (!hasOffer || m_offers.contains(map)) return;
    m_offers[map].end = GameClock::Instance().NowInSeconds() + kDurationSeconds;
    hasUnseen = true;
}

std::vector<int> OneTimeOffers::OpenMaps() const {
    std::vector<int> maps;
    for (const auto& [map, offer] : m_offers)
        if (!offer.isClosed) maps.push_back(map);
    return maps;
}

int64_t OneTimeOffers::SecondsLeft(int map) const {
    const auto offer = m_offers.find(map);
    return offer == m_offers.end() ? 0 : offer->second.end - GameClock::Instance().NowInSeconds();
}

int64_t OneTimeOffers::SecondsLeft() const {
    int64_t least = 0;
    for (int map : OpenMaps())
        if (const int64_t left = SecondsLeft(map); left > 0 && (least == 0 || left < least)) least = left;
    return least;
}

bool OneTimeOffers::CanTake(const SaleOneTimeOfferItemData& pack) const {
    const auto offer = m_offers.find(pack.mapId);
    if (offer == m_offers.end()) return false;
    return pack.IsSoldForMoney() ? !std::ranges::count(offer->second.bought, pack.id) : !offer->second.isFreeTaken;
}

void OneTimeOffers::MarkTaken(const SaleOneTimeOfferItemData& pack) {
    Offer& offer = m_offers[pack.mapId];
    if (pack.IsSoldForMoney()) offer.bought.push_back(pack.id);
    else offer.isFreeTaken = true;
}

// Needs the server's time, as the device's clock may be wrong.
void OneTimeOffers::CloseEnded() {
    if (!GameClock::Instance().IsSynced()) return;
    for (auto& [map, offer] : m_offers) {
        const auto packs = PacksOf(map);
        const bool isEmpty = std::ranges::none_of(packs, [this](const auto& pack) { return CanTake(*pack); });
        ConsumedTime::CorrectEnd(offer.end, GameClock::Instance().NowInSeconds(), kDurationSeconds);
        offer.isClosed = SecondsLeft(map) <= 0 || isEmpty;  // reopens an offer that only a wrong date had ended
    }
}

namespace {

struct Listener : Engine::Tracked {
    Listener() { BattleRewards::BeforeGrant.Add<&Listener::OnRewarding>(this); }
    void OnRewarding(BattleResult& battle) {
        if (!battle.isVictory || battle.starsBefore > 0 || Battle::Current().setup.mode != GameMode::CAMPAIGN ||
            Battle::Current().setup.difficulty != DifficultyType::NORMAL)
            return;
        TriggeredOffers& data = Profile<TriggeredOffers>();
        data.oneTimeOffers.Open(battle.mapId + 1);
        data.SaveSoon();
    }
} listener;

}  // namespace

static const PurchaseHandler packs(ItemType::ONE_TIME_OFFER,
                                   {.source = "trigger_sale_bundle",
                                    .canBuy =
                                        [](const ShopItemData& row) {
                                            const auto* pack = dynamic_cast<const SaleOneTimeOfferItemData*>(&row);
                                            const OneTimeOffers& offers = Profile<TriggeredOffers>().oneTimeOffers;
                                            return pack && offers.CanTake(*pack) && offers.SecondsLeft(pack->mapId) > 0;
                                        },
                                    .onBought =
                                        [](const ShopItemData& row) {  // ids repeat between maps, so compare products
                                            TriggeredOffers& data = Profile<TriggeredOffers>();
                                            for (const auto& offer : mapOffers)
                                                for (const auto& pack : offer->itemList)
                                                    if (pack->productID == row.productID)
                                                        data.oneTimeOffers.MarkTaken(*pack);
                                            data.SaveSoon();
                                        }});
