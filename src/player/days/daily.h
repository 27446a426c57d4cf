#pragma once
#include "base/lived_time.h"
#include "check_in.h"
#include "daily_ads.h"
#include "fortune.h"
#include "player/heroes/daily_trial_hero.h"
#include "player/saving/daily_backup_and_restore.h"
#include "player/section.h"

// Today's invitations and posts, and the rewards for them.
class DailySocial : public Record {
public:
    int invite = 0, share = 0;
    bool received_invite = false, received_share = false;
    void DescribeSaved(SavedFields& saved) override {
        saved("i", invite), saved("s", share), saved("ir", received_invite), saved("sr", received_share);
    }
    void InitData() override { invite = share = 0, received_invite = received_share = false; }
    bool CheckCanReceiveInvite(int max) const { return invite >= 1 && invite <= max && !received_invite; }
    bool CheckCanReceiveShare(int max) const { return share >= 1 && share <= max && !received_share; }
};

// What lasts one day, and the change of days: at midnight UTC, for all players, by the server's clock alone. On the
// device's own, whoever sets it forward would have as many days as he likes.
class Daily : public Section {
public:
    DailySocial social;
    DailyBackupAndRestore BackupRestore;
    ::CheckIn CheckIn;
    ::Fortune Fortune;
    DailyAds Ads;
    DailyTrialHero TrialHero;

    Daily() : Section("daily_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void RefreshData() override;  // begins a new day when there is one
    bool CheckNewDay() const;
    void RefreshNewDay();
    int64_t SecondsToNextDay() const;  // one that he has not lived

    // Today's part of what pays back daily is still to be taken.
    bool IsCanReceiveInvest() const { return canReceiveInvest; }
    void SetCanReceiveInvest(bool canReceive) { canReceiveInvest = canReceive; }
    bool IsCanReceiveMiniCard() const { return _canReceiveMiniCard; }
    void SetCanReceiveMiniCard(bool canReceive) { _canReceiveMiniCard = canReceive; }
    bool IsCanReceiveSuperCard() const { return _canReceiveSuperCard; }
    void SetCanReceiveSuperCard(bool canReceive) { _canReceiveSuperCard = canReceive; }

private:
    void SetNow();
    std::string date;  // the last change, in the form of older saves
    int64_t timeSeconds = 0;
    LivedTime m_day;
    bool canReceiveInvest = false, _canReceiveMiniCard = false, _canReceiveSuperCard = false;
};
