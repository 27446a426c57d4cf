#pragma once
#include "hud/max_level_items.h"
#include "screens/screen.h"
#include "ui/image.h"

// Cheers for heroes or runes that cannot get any better. The game stands still meanwhile;
// whoever opens it goes on when it closes.
class MaxLevelScene : public ScreenWithData<MaxLevelItems> {
public:
    std::vector<Ref<Image>> icons;    // the places for their pictures
    std::vector<Ref<Image>> borders;  // the same for their rims
    FIELDS(Screen, icons, borders)

    void OnOpenWith(const MaxLevelItems& items) override;
};
