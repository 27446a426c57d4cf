#include "monthly_cards.h"

#include "player/days/daily.h"
#include "player/grant_table.h"

void MonthlyCards::DescribeSaved(SavedFields& saved) {
    saved("0", m_days[0]), saved("1", m_days[1]);
    saved("3", m_hasBought[0]), saved("4", m_hasBought[1]);
}

static void SetDue(MonthlyCard card, bool isDue) {
    Daily& today = Profile<Daily>();
    if (card == MonthlyCard::MINI) today.SetCanReceiveMiniCard(isDue);
    else today.SetCanReceiveSuperCard(isDue);
}

bool MonthlyCards::CanReceive(MonthlyCard card) const {
    const Daily& today = Profile<Daily>();
    return DaysLeft(card) > 0 &&
           (card == MonthlyCard::MINI ? today.IsCanReceiveMiniCard() : today.IsCanReceiveSuperCard());
}

void MonthlyCards::AddDays(MonthlyCard card, int days) {
    m_days[size_t(card)] += days;
    SetDue(card, true);
}

void MonthlyCards::Receive(MonthlyCard card) {
    --m_days[size_t(card)];
    SetDue(card, false);
}

// A second card that is paid for late adds its days to those that are left.
static void Give(const Grant& grant, MonthlyCard card) {
    Profile<MonthlyCards>().AddDays(card, grant.item.quantity);
    grant.Log(1), grant.Save(Profile<MonthlyCards>()), grant.Save(Profile<Daily>());
}
static const GrantTable given[] = {
    {ItemType::MINI_MONTHLY_CARD, [](const Grant& grant) { Give(grant, MonthlyCard::MINI); }},
    {ItemType::SUPER_MONTHLY_CARD, [](const Grant& grant) { Give(grant, MonthlyCard::SUPER); }}};
