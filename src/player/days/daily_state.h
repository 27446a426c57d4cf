#pragma once
#include "base/consumed_time.h"
#include "check_in.h"
#include "daily_ads.h"
#include "fortune_wheel_state.h"
#include "player/heroes/daily_trial_hero.h"
#include "player/saving/daily_backup_counts.h"
#include "player/section.h"

// Today's invitations and shared messages, and whether the last ones have brought their gifts.
class DailySocial : public Record {
public:
    int invite = 0, share = 0;
    bool receivedInvite = false, receivedShare = false;
    void DescribeSaved(SavedFields& saved) override {
        saved("i", invite), saved("s", share), saved("ir", receivedInvite), saved("sr", receivedShare);
    }
    void InitData() override { *this = DailySocial(); }
};

// Everything that is reset daily. A new day begins at midnight UTC for all players. Only the server's clock counts,
// since players could set the device's clock forward to gain days.
class DailyState : public Section {
public:
    DailySocial social;
    DailyBackupCounts backupRestore;
    ::CheckIn checkIn;
    ::FortuneWheelState fortune;
    DailyAds ads;
    DailyTrialHero trialHero;

    DailyState() : Section("daily_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void RefreshData() override;  // begins a new day if it is due
    void RefreshNewDay();
    int64_t SecondsToNextDay() const;  // may exceed a day if the clock was set back to days that were used already

    // Whether today's payment of an investment or card is still to be collected.
    bool CanReceiveInvest() const { return m_canReceiveInvest; }
    void SetCanReceiveInvest(bool canReceive) { m_canReceiveInvest = canReceive; }
    bool CanReceiveMiniCard() const { return m_canReceiveMiniCard; }
    void SetCanReceiveMiniCard(bool canReceive) { m_canReceiveMiniCard = canReceive; }
    bool CanReceiveSuperCard() const { return m_canReceiveSuperCard; }
    void SetCanReceiveSuperCard(bool canReceive) { m_canReceiveSuperCard = canReceive; }

private:
    void StoreRefreshTime();
    std::string m_refreshDate;  // same as m_refreshTime, in the format of older saves
    int64_t m_refreshTime = 0;
    ConsumedTime m_day;
    bool m_canReceiveInvest = false, m_canReceiveMiniCard = false, m_canReceiveSuperCard = false;
};
