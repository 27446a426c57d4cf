#pragma once
#include "rune_chests.h"
#include "screens/screen.h"
#include "ui/text.h"

// How likely each rank and each kind of rune is in a chest.
struct ChestOdds {
    RuneChests::Chest chest;
    static constexpr const char* scene = "RuneDropInfoScene";
};

class RuneDropInfoScene : public ScreenOf<ChestOdds> {
public:
    std::vector<Ref<Node>> ranks;
    Ref<Text> kinds;
    FIELDS(Screen, ranks, kinds)
    void OnSet(const ChestOdds& odds) override;
};
