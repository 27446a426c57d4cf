#include "club_ui.h"

#include "base/game_clock.h"
#include "base/store.h"
#include "design/texts/phrases.h"
#include "features/daily/day_gift_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/grant_table.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchase_table.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(ClubUI)

static constexpr int kRequiredMap = 5;  // like the screen in which they are

template<class Club>
static bool CanJoin(const ShopItemData&) {
    return Profile<Club>().IsOpen() && !Profile<Club>().IsMember();
}
template<class Club>
static PurchaseTable::Kind Membership() {
    return {.source = "daily_gift",
            .button = "buy_sale_bundle",
            .canBuy = CanJoin<Club>,
            .bought = [](const ShopItemData&) { Profile<Club>().Join(); }};
}
static const PurchaseTable memberships[] = {{ItemType::PREMIUM_CHECK_IN_1, Membership<BreakfastClub>()},
                                            {ItemType::PREMIUM_CHECK_IN_2, Membership<SupperClub>()}};

// His card lies among the goods, to tell him what he has joined.
static const ItemIcon cards[] = {{ItemType::PREMIUM_CHECK_IN_1, "Icons/events/seven_gifts"},
                                 {ItemType::PREMIUM_CHECK_IN_2, "Icons/events/seven_other_gifts"}};
static const GrantTable given[] = {{ItemType::PREMIUM_CHECK_IN_1, [](const Grant& grant) { grant.Log(); }},
                                   {ItemType::PREMIUM_CHECK_IN_2, [](const Grant& grant) { grant.Log(); }}};

static int CountWaiting() {
    if (!Profile<Progress>().HasWonMap(kRequiredMap - 1)) return 0;
    return Profile<BreakfastClub>().CountWaiting() + Profile<SupperClub>().CountWaiting();
}
static const HubHooks::Day day(95, [] { Profile<BreakfastClub>().Follow(), Profile<SupperClub>().Follow(); });
static const HubHooks::Badge badge(BadgeType::DailyGift, CountWaiting);

static const HubHooks::Invitation invitation(130, "DailyCheckInScene", [] {
    if (CountWaiting() == 0) return false;
    ScreenStack::Instance().AddScreen("DailyCheckInScene");
    return true;
});

void ClubUI::Refresh() {
    const ClubData& club = Data();
    const auto rows = club.Gifts();
    const auto cells = Cells<DayGiftUI>(*days, *dayCell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const int day = rows[i]->id;
        cells[i]->Show(int(i) + 1, rows[i]->GetGifts(),
                       club.IsTaken(day)   ? DayGiftUI::TAKEN
                       : club.IsReady(day) ? DayGiftUI::READY
                                           : DayGiftUI::COMING);
        cells[i]->wanted.Set<&ClubUI::TakeDay>(this);
    }
    free->SetActive(club.CanTakeFree());
    locked->SetActive(!club.IsMember());
    const int64_t midnight = GameClock::Instance().GetEndTimeOfDaySecondsRemain() + 1;
    if (club.Outlasts(midnight)) untilNext->SetTimeRemain(midnight, "event/next_day_in", "");
    else untilNext->SetTimeRemain(club.SecondsLeft(), "event/time_left", "");

    const auto membership = club.Membership();
    join->GetNode().SetActive(club.IsMember() || (membership && Store::current));
    join->interactable = !club.IsMember() || club.CountWaiting() > club.CanTakeFree();
    if (club.IsMember()) label->Show("reward/greatwar_battle_pass_claim_all");
    else if (membership) label->WritePlain(membership->GetLocalPrice());
    if (membership) favour->WritePlain(std::to_string(int(membership->vipPoint)));
}

void ClubUI::Explain() {
    const std::string number = tab->isSupper ? "1" : "0";
    Popups::Explain(Phrases::GetText("popup/premium_checkin_desc_" + number),
                    Phrases::GetText("popup/premium_checkin_banner_text_" + number));
}

void ClubUI::TakeFree() {
    const auto row = Data().FreeGift();
    if (!row || !Data().CanTakeFree()) return;
    const Gifts gifts{row->Gift().Clone()};
    Data().TakeFree();
    Rewards::AddData(gifts, true, "daily_gift", std::to_string(row->id));
    Popups::ShowGifts(gifts);
}

void ClubUI::TakeDay(int number) {
    if (Data().IsMember()) return Give({Data().Gifts().at(size_t(number - 1))->id});
    if (!Store::current) return;
    Popups::Ask({.text = Phrases::GetText("popup/premium_checkin_buy_popup"),
                 .yes = Phrases::GetText("reward/greatwar_battle_pass_unlock_now"),
                 .scene = "RequirePopupSceneBattlePass",
                 .answer = WhileAlive(this, [this](bool isWanted) {
                     if (isWanted) Buy();
                 })});
}

void ClubUI::Join() {
    if (!Data().IsMember()) return Buy();
    std::vector<int> waiting;
    for (const auto& row : Data().Gifts())
        if (Data().IsReady(row->id)) waiting.push_back(row->id);
    Give(waiting);
}

void ClubUI::Buy() {
    Purchases::Buy(Data().Membership(), Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
}

void ClubUI::Give(const std::vector<int>& wanted) {
    Gifts gifts;
    for (const auto& row : Data().Gifts())
        if (std::ranges::count(wanted, row->id))
            for (const auto& gift : row->GetGifts()) gifts.push_back(gift);
    Rewards::DrawOrPick(gifts, WhileAlive(this, [this, wanted](bool isComplete, const Gifts& given) {
                            const auto waits = [this](int day) { return Data().IsReady(day); };
                            if (!isComplete || given.empty() || !std::ranges::all_of(wanted, waits)) return;
                            for (const int day : wanted) Data().Take(day);
                            Rewards::AddData(given, true, "daily_gift", std::to_string(wanted.front()));
                            Popups::ShowGifts(Rewards::CompactGift(given));
                        }));
}
