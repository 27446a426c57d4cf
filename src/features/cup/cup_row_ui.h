#pragma once
#include "cup_leaderboard.h"
#include "ui/image.h"
#include "ui/text.h"

// A player on a leaderboard of the cup. The first three have a medal instead of a number.
class CupRowUI : public Component {
public:
    Ref<Text> position, name, wave, score;
    Ref<Image> medal, rank, flag;
    Ref<Node> skull;  // beside the wave
    std::vector<Ref<Image>> heroes;
    FIELDS(Component, position, name, wave, score, medal, rank, flag, skull, heroes)

    // `number` begins at 1; 0 if the position is unknown.
    void Show(const CupEntry& entry, int64_t number);
};
