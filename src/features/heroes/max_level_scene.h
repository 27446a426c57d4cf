#pragma once
#include "hud/max_level_items.h"
#include "screens/screen.h"
#include "ui/image.h"

// Celebrates heroes or runes that have reached their maximum.
class MaxLevelScene : public ScreenWithData<MaxLevelItems> {
public:
    std::vector<Ref<Image>> icons;
    std::vector<Ref<Image>> borders;
    FIELDS(Screen, icons, borders)

    void OnOpenWith(const MaxLevelItems& items) override;
};
