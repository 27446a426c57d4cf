#pragma once
#include "record.h"

// Likes and joined groups on social networks, and their rewards. Only stored for compatibility.
class SocialGiftsTaken : public Record {
public:
    int like = 0, join = 0;
    bool receivedLike = false, receivedJoin = false;

    void DescribeSaved(SavedFields& saved) override {
        saved("l", like), saved("lr", receivedLike), saved("j", join), saved("jr", receivedJoin);
    }
    void InitData() override { *this = SocialGiftsTaken(); }
};
