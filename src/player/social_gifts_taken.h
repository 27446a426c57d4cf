#pragma once
#include "record.h"

// Rewards for liking the game's page and joining its group. The counts are also steps, from 1, in the reward's row.
class SocialGiftsTaken : public Record {
public:
    int like = 0, join = 0;
    bool receivedLike = false, receivedJoin = false;

    void DescribeSaved(SavedFields& saved) override {
        saved("l", like), saved("lr", receivedLike), saved("j", join), saved("jr", receivedJoin);
    }
    void InitData() override { ClearData(); }
    void ClearData() { like = join = 0, receivedLike = receivedJoin = false; }
};
