#include "monthly_card_data.h"

#include "base/notification_center.h"
#include "base/time_manager.h"
#include "player/base_user.h"
#include "player/daily.h"

void MonthlyCardData::DescribeSaved(SavedFields& saved) {
    saved("0", _numberMiniCardRemain), saved("1", _numberSuperCardRemain);
    saved("3", _isFirstPurchaseMiniCard), saved("4", _isFirstPurchaseSuperCard);
}

bool MonthlyCardData::CheckCanReceiveMiniCard() const {
    return Profile<Daily>().IsCanReceiveMiniCard() && _numberMiniCardRemain > 0;
}
bool MonthlyCardData::CheckCanReceiveSuperCard() const {
    return Profile<Daily>().IsCanReceiveSuperCard() && _numberSuperCardRemain > 0;
}

int64_t MonthlyCardData::GetTimeRemain() { return TimeManager::Instance().GetEndTimeOfDaySecondsRemain(); }

void MonthlyCardData::UpdateBadgeMonthlyCard() const {
    NotificationCenter::Instance().PostNotificationBadge(BadgeType::MonthlyCard,
                                                         CheckCanReceiveMiniCard() || CheckCanReceiveSuperCard());
}
