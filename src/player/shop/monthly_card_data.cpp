#include "monthly_card_data.h"

#include "player/base_user.h"
#include "player/days/daily.h"

void MonthlyCardData::DescribeSaved(SavedFields& saved) {
    saved("0", m_days[0]), saved("1", m_days[1]);
    saved("3", m_hasBought[0]), saved("4", m_hasBought[1]);
}

static void SetDue(MonthlyCard card, bool isDue) {
    Daily& today = Profile<Daily>();
    if (card == MonthlyCard::MINI) today.SetCanReceiveMiniCard(isDue);
    else today.SetCanReceiveSuperCard(isDue);
}

bool MonthlyCardData::CanReceive(MonthlyCard card) const {
    const Daily& today = Profile<Daily>();
    return DaysLeft(card) > 0 &&
           (card == MonthlyCard::MINI ? today.IsCanReceiveMiniCard() : today.IsCanReceiveSuperCard());
}

void MonthlyCardData::AddDays(MonthlyCard card, int days) {
    m_days[size_t(card)] += days;
    SetDue(card, true);
}

void MonthlyCardData::Receive(MonthlyCard card) {
    --m_days[size_t(card)];
    SetDue(card, false);
}
