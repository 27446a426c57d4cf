#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// How likely each rank and each kind of rune is in a chest. Opened with the RuneChests::Chest as an int.
class RuneDropInfoScene : public Screen {
public:
    std::vector<Ref<Node>> ranks;
    Ref<Text> kinds;
    FIELDS(Screen, ranks, kinds)
    void OnSet(const std::any& data) override;
};
