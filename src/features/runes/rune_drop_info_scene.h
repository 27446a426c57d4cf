#pragma once
#include "screens/ss_controller.h"
#include "ui/text.h"

// How likely each rank and each kind of rune is in a chest. Opened with the RuneChests::Chest as an int.
class RuneDropInfoScene : public SSController {
public:
    std::vector<Ref<Node>> ranks;
    Ref<Text> kinds;
    FIELDS(SSController, ranks, kinds)
    void OnSet(const std::any& data) override;
};
