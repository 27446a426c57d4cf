#include "star_guardians_scene.h"

#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/texts/phrases.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "guardian_day_ui.h"
#include "player/can_acquire.h"
#include "player/item_choice.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/shop/purchase_handler.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "star_guardians_data.h"

REGISTER_COMPONENT(StarGuardiansScene)

static StarGuardiansData& Guardians() { return Profile<StarGuardiansData>(); }

static const LiveEvent event{
    {.type = StarGuardiansData::TYPE,
     .scene = "VoveRozorazeScene",
     .data = []() -> LiveEventData& { return Guardians(); },
     .countUnclaimed =
         [] { return Guardians().CanTake(Guardians().Today()) + StarGuardiansData::Quests().CountUnclaimed(); },
     .refresh = [] { Guardians().Refresh(); }}};

static constexpr const char *kDays = "vove_rozoraze_check_in", *kPacks = "vove_rozoraze_bundle",
                            *kExchange = "vove_rozoraze_exchange_shop";
static const PurchaseHandler packs(ItemType::StarGuaridanBundle, EventPacks<StarGuardiansData>(kPacks));

LiveEventData& StarGuardiansScene::Data() const { return Guardians(); }

void StarGuardiansScene::OnCreate() { packs->claimRequested.Add<&StarGuardiansScene::GivePack>(this); }

void StarGuardiansScene::Show() {
    ShowBalance(Guardians().stars);
    ShowDays();
    quests->Show(StarGuardiansData::Quests());
    ShowOffers();
    ShowPacks();
    ShowBadges({Guardians().CanTake(Guardians().Today()), StarGuardiansData::Quests().CountUnclaimed()});
}

// ---- Days

static GuardianDayUI::State StateOf(int day) {
    if (Guardians().IsTaken(day)) return GuardianDayUI::TAKEN;
    if (Guardians().CanTake(day)) return GuardianDayUI::READY;
    return Guardians().IsMissed(day) ? GuardianDayUI::MISSED : GuardianDayUI::COMING;
}

void StarGuardiansScene::ShowDays() {
    const auto rows = StarGuardiansData::Gifts();
    const auto cells = GetCells<GuardianDayUI>(*days, *dayCell, rows.size());
    for (int i = 0; i < int(cells.size()); ++i) {
        cells[size_t(i)]->Show(i, rows[size_t(i)]->GetGifts(), StateOf(i),
                               BaseItem(0, missedDayPrice, int(ItemType::Gem)));
        cells[size_t(i)]->tapped.Set<&StarGuardiansScene::OnDayTapped>(this);
    }
}

void StarGuardiansScene::OnDayTapped(int day) {
    const BaseItem price(0, missedDayPrice, int(ItemType::Gem));
    if (!Guardians().IsMissed(day)) return TakeDay(day, {});
    if (!Profile<Money>().RequireBalance(price)) return;
    ScreenStack::Instance().PopUp(PurchaseQuestion{
        Phrases::GetText("popup/require_missed_day"), {price.Clone()}, WhileAlive(this, [this, day, price](bool isYes) {
            if (isYes) TakeDay(day, price);
        })});
}

void StarGuardiansScene::TakeDay(int day, const BaseItem& price) {
    Give(StarGuardiansData::Gifts().at(size_t(day))->GetGifts(), kDays, "", [day, price] {
        // Refuse after the event: IsMissed is then false for all days, which would make missed days free. SettleRun
        // stores today's gift.
        if (Guardians().IsTaken(day) || !Guardians().IsOpen()) return false;
        return (price.quantity == 0 || Profile<Money>().Pay(price, kDays)) && Guardians().Take(day);
    });
}

// ---- Exchanging stars

static const DesignTable<ShopExchangeItemData> starOffers("EventDataLoader/_voveRozorazeExchageShop");

void StarGuardiansScene::ShowOffers() {
    const auto cells = GetCells<StarExchangeUI>(*offers, *offerCell, size_t(starOffers.Size()));
    for (size_t i = 0; i < cells.size(); ++i) {
        const StarExchangeUI::Offer offer = starOffers[int(i)];
        cells[i]->Show(offer, int(Money::Balance(offer->currency)));
        cells[i]->exchangeRequested.Set<&StarGuardiansScene::ConfirmExchange>(this);
    }
}

void StarGuardiansScene::ConfirmExchange(const StarExchangeUI::Offer& offer, int times) {
    if (offer->ItemType() == ItemType::ExchangeSelectHero)
        return ScreenStack::Instance().PopUp(
            SingleItemChoice{Rewards::WithoutOwned(offer->GetGifts()), nullptr,
                             WhileAlive(this, [this, offer](const std::shared_ptr<BaseItem>& picked) {
                                 if (picked) Exchange(offer, {picked}, 1);
                             })});
    Gifts goods;
    for (int i = 0; i < times; ++i)
        for (const auto& gift : offer->GetGifts()) goods.push_back(gift);
    goods = Rewards::MergeEqual(goods);
    ScreenStack::Instance().PopUp(PurchaseQuestion{Phrases::GetText("popup/require_exchange_item"), goods,
                                                   WhileAlive(this, [this, offer, goods, times](bool isYes) {
                                                       if (isYes) Exchange(offer, goods, times);
                                                   })});
}

void StarGuardiansScene::Exchange(const StarExchangeUI::Offer& offer, const Gifts& goods, int times) {
    const BaseItem price(0, offer->currencyPrice * times, int(offer->currency));
    Give(goods, kExchange, std::to_string(offer->id),
         [=] { return CanAcquireAll(goods) && Profile<Money>().Pay(price, kExchange, NameOf(price.ItemType())); });
}

// ---- Packs

void StarGuardiansScene::ShowPacks() {
    for (EventPackUI* card : packs->Show(StarGuardiansData::Packs(), &Guardians().packs))
        if (card->GetPack().ItemType() == ItemType::RewardVideo) card->OfferForVideo(AdsPlacementType::STAR_GUARDIANS);
}

// Called only for packs that cost a video. VideoAds limits the number of videos a day.
void StarGuardiansScene::GivePack(const EventPackUI::Pack& pack) {
    Give(pack->GetGifts(), kPacks, std::to_string(pack->id), [] { return true; });
}
