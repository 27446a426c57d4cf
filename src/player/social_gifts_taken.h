#pragma once
#include "record.h"

// How often the player has opened the game's page and group, and whether the last time has brought its gift.
class SocialGiftsTaken : public Record {
public:
    int like = 0, join = 0;
    bool receivedLike = false, receivedJoin = false;

    void DescribeSaved(SavedFields& saved) override {
        saved("l", like), saved("lr", receivedLike), saved("j", join), saved("jr", receivedJoin);
    }
    void InitData() override { *this = SocialGiftsTaken(); }
};
