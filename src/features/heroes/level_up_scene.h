#pragma once
#include "screens/screen.h"
#include "ui/image.h"

// Cheers for heroes or runes that cannot get any better. Opened with a std::vector<HeroItem> or with Runes. The
// game stands still meanwhile; whoever opens it goes on when it closes.
class LevelUpScene : public Screen {
public:
    std::vector<Ref<Image>> itemsUI;  // the places for their pictures
    std::vector<Ref<Image>> runesUI;  // the same for the rims of runes
    FIELDS(Screen, itemsUI, runesUI)

    void OnSet(const std::any& data) override;

protected:
    void OnEnable() override { ++World::Get().clock.pauses; }
    void OnDisable() override { --World::Get().clock.pauses; }
};
