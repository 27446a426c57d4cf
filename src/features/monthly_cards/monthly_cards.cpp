#include "monthly_cards.h"

#include "player/days/daily_state.h"
#include "player/grant_handler.h"

void MonthlyCards::DescribeSaved(SavedFields& saved) {
    saved("0", m_days[0]), saved("1", m_days[1]);
    saved("3", m_hasBought[0]), saved("4", m_hasBought[1]);
}

static void SetCanReceive(MonthlyCard card, bool isDue) {
    DailyState& today = Profile<DailyState>();
    if (card == MonthlyCard::MINI) today.SetCanReceiveMiniCard(isDue);
    else today.SetCanReceiveSuperCard(isDue);
}

bool MonthlyCards::CanClaim(MonthlyCard card) const {
    const DailyState& today = Profile<DailyState>();
    return DaysLeft(card) > 0 && (card == MonthlyCard::MINI ? today.CanReceiveMiniCard() : today.CanReceiveSuperCard());
}

void MonthlyCards::AddDays(MonthlyCard card, int days) {
    m_days[size_t(card)] += days;
    SetCanReceive(card, true);
}

void MonthlyCards::UseDay(MonthlyCard card) {
    --m_days[size_t(card)];
    SetCanReceive(card, false);
}

// The player may have paid twice for the same card. The second purchase adds its days.
static void Give(const Grant& grant, MonthlyCard card) {
    Profile<MonthlyCards>().AddDays(card, grant.item.quantity);
    grant.Log(1);
    grant.Save(Profile<MonthlyCards>());
    grant.Save(Profile<DailyState>());
}
static const GrantHandler grantHandlers[] = {
    {ItemType::MINI_MONTHLY_CARD, [](const Grant& grant) { Give(grant, MonthlyCard::MINI); }},
    {ItemType::SUPER_MONTHLY_CARD, [](const Grant& grant) { Give(grant, MonthlyCard::SUPER); }}};
