#pragma once
#include "record.h"

// Rewards for liking the game's page and joining its group. The counts are also steps, from 1, in the reward's row.
class SocialGiftsTaken : public Record {
public:
    int like = 0, join = 0;
    bool received_like = false, received_join = false;

    void DescribeSaved(SavedFields& saved) override {
        saved("l", like), saved("lr", received_like), saved("j", join), saved("jr", received_join);
    }
    void InitData() override { ClearData(); }
    void ClearData() { like = join = 0, received_like = received_join = false; }
    bool CheckCanReceiveLike(int maxLike) const { return like >= 1 && like <= maxLike && !received_like; }
    bool CheckCanReceiveJoin(int maxJoin) const { return join >= 1 && join <= maxJoin && !received_join; }
};
