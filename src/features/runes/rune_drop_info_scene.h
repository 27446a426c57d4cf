#pragma once
#include "rune_chests.h"
#include "screens/screen.h"
#include "ui/text.h"

struct ChestOdds {
    RuneChests::Chest chest;
    static constexpr const char* scene = "RuneDropInfoScene";
};

// Shows how likely each star and each kind of rune is in a chest.
class RuneDropInfoScene : public ScreenWithData<ChestOdds> {
public:
    std::vector<Ref<Node>> rankOdds;
    Ref<Text> chestName, kindOdds;
    FIELDS(Screen, rankOdds, chestName, kindOdds)
    void OnOpenWith(const ChestOdds& odds) override;
};
