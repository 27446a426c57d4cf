#pragma once
#include "profile/daily_backup_and_restore.h"
#include "profile/i_data.h"

// Today's invitations and posts, and the rewards for them.
class DailyFacebook : public IChildrenData {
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

// What lasts one day.
class Daily : public IData {
public:
    DailyFacebook Facebook;
    DailyBackupAndRestore BackupRestore;

    Daily() : IData("daily_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("f", Facebook), saved("b", BackupRestore); }
    void InitData() override { Facebook.InitData(), BackupRestore.InitData(); }
};
