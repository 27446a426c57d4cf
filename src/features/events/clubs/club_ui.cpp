#include "club_ui.h"

#include "base/game_clock.h"
#include "base/payment_service.h"
#include "design/texts/phrases.h"
#include "features/daily/day_gift_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/grant_handler.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(ClubUI)

template<class Club>
static bool CanJoin(const ShopItemData&) {
    return Profile<Club>().IsOpen() && !Profile<Club>().IsMember();
}
template<class Club>
static PurchaseHandler::Rules Membership() {
    return {.source = "daily_gift",
            .button = "buy_sale_bundle",
            .canBuy = CanJoin<Club>,
            .onBought = [](const ShopItemData&) { Profile<Club>().Join(); }};
}
static const PurchaseHandler memberships[] = {{ItemType::PREMIUM_CHECK_IN_1, Membership<BreakfastClub>()},
                                              {ItemType::PREMIUM_CHECK_IN_2, Membership<SupperClub>()}};

// The membership card appears among the bought goods, but granting it changes nothing.
static const ItemIcon cards[] = {{ItemType::PREMIUM_CHECK_IN_1, "Icons/events/seven_gifts"},
                                 {ItemType::PREMIUM_CHECK_IN_2, "Icons/events/seven_other_gifts"}};
static const GrantHandler grants[] = {{ItemType::PREMIUM_CHECK_IN_1, [](const Grant& grant) { grant.Log(); }},
                                      {ItemType::PREMIUM_CHECK_IN_2, [](const Grant& grant) { grant.Log(); }}};

static int CountUnclaimed() {
    if (!Profile<Progress>().HasWonMap(ClubData::REQUIRED_MAP - 1)) return 0;
    return Profile<BreakfastClub>().CountUnclaimed() + Profile<SupperClub>().CountUnclaimed();
}
static const HubHooks::PeriodicRefresh day(95, [] {
    Profile<BreakfastClub>().UpdateRun();
    Profile<SupperClub>().UpdateRun();
});
static const HubHooks::Badge badge(BadgeType::DailyGift, CountUnclaimed);

static const HubHooks::DailyPopup invitation(130, "DailyCheckInScene", [] {
    if (CountUnclaimed() == 0) return false;
    ScreenStack::Instance().AddScreen("DailyCheckInScene");
    return true;
});

void ClubUI::Refresh() {
    const ClubData& club = Data();
    const auto rows = club.Gifts();
    const auto cells = GetCells<DayGiftUI>(*days, *dayCell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const int day = rows[i]->id;
        cells[i]->Show(int(i) + 1, rows[i]->GetGifts(), DayGiftUI::StateOf(club.IsTaken(day), club.IsReady(day)));
        cells[i]->GetNode().Find("Lock")->SetActive(!club.IsMember());
        cells[i]->tapped.Set<&ClubUI::TakeDay>(this);
    }
    freeGift->SetActive(club.CanTakeFree());
    emptyGift->SetActive(!club.CanTakeFree());
    locked->SetActive(!club.IsMember());
    const int64_t midnight = GameClock::Instance().SecondsToEndOfGameDay() + 1;
    if (club.IsOpenAfter(midnight)) untilNext->StartCountdown(midnight, "event/next_day_in", "");
    else untilNext->StartCountdown(club.SecondsLeft(), "event/time_left", "");

    const auto membership = club.Membership();
    join->GetNode().SetActive(club.IsMember() || (membership && PaymentService::current));
    join->interactable = !club.IsMember() || club.CountUnclaimed() > club.CanTakeFree();
    if (club.IsMember()) joinLabel->ShowKey("reward/greatwar_battle_pass_claim_all");
    else if (membership) joinLabel->SetPlainText(membership->GetLocalPrice());
    if (membership) vipPoints->SetPlainText(std::to_string(int(membership->vipPoint)));
}

void ClubUI::Explain() {
    const std::string number = tab->isSupper ? "1" : "0";
    Popups::ShowMessage(Phrases::GetText("popup/premium_checkin_desc_" + number),
                        Phrases::GetText("popup/premium_checkin_banner_text_" + number));
}

void ClubUI::TakeFree() {
    const auto row = Data().FreeGift();
    if (!row || !Data().CanTakeFree()) return;
    const Gifts gifts{row->Gift().Clone()};
    Data().TakeFree();
    Rewards::Give(gifts, true, "daily_gift", std::to_string(row->id));
    Popups::ShowGifts(gifts);
}

void ClubUI::TakeDay(int number) {
    if (Data().IsMember()) return ClaimDays({Data().Gifts().at(size_t(number - 1))->id});
    if (!PaymentService::current) return;
    Popups::Ask({.text = Phrases::GetText("popup/premium_checkin_buy_popup"),
                 .yes = Phrases::GetText("reward/greatwar_battle_pass_unlock_now"),
                 .scene = "RequirePopupSceneBattlePass",
                 .answer = WhileAlive(this, [this](bool isWanted) {
                     if (isWanted) Buy();
                 })});
}

void ClubUI::Join() {
    if (!Data().IsMember()) return Buy();
    std::vector<int> readyDays;
    for (const auto& row : Data().Gifts())
        if (Data().IsReady(row->id)) readyDays.push_back(row->id);
    ClaimDays(readyDays);
}

void ClubUI::Buy() {
    Purchases::Buy(Data().Membership(), Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
}

void ClubUI::ClaimDays(const std::vector<int>& selected) {
    std::vector<SourcedGifts> gifts;
    for (const auto& row : Data().Gifts())
        if (std::ranges::count(selected, row->id))
            gifts.push_back({{"daily_gift", std::to_string(row->id)}, row->GetGifts()});
    Rewards::DrawOrPickEach(gifts, WhileAlive(this, [this, selected](const std::vector<SourcedGifts>& given) {
                                const auto isReady = [this](int day) { return Data().IsReady(day); };
                                if (given.empty() || !std::ranges::all_of(selected, isReady)) return;
                                for (const int day : selected) Data().Take(day);
                                Popups::ShowGifts(Rewards::GiveEach(given));
                            }));
}
