#pragma once
#include "hud/fully_grown.h"
#include "screens/screen.h"
#include "ui/image.h"

// Cheers for heroes or runes that cannot get any better. The game stands still meanwhile;
// whoever opens it goes on when it closes.
class FullyGrownScene : public ScreenOf<FullyGrown> {
public:
    std::vector<Ref<Image>> itemsUI;  // the places for their pictures
    std::vector<Ref<Image>> runesUI;  // the same for their rims
    FIELDS(Screen, itemsUI, runesUI)

    void OnSet(const FullyGrown& ones) override;
};
