#pragma once
#include "base/types/tower_type.h"
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

struct PurpleTowerParams {
    TowerType line;
    static constexpr const char* scene = "NotifyUnlockTowerPurpleScene";
};

// Describes a tower line's purple tower: how to build it, and its two skills with the values of all levels.
class PurpleTowerScene : public ScreenWithData<PurpleTowerParams> {
public:
    Ref<Text> title, description;
    Ref<Image> image;
    std::vector<Ref<Text>> skillNames, skillDetails;
    FIELDS(Screen, title, description, image, skillNames, skillDetails)
    void OnOpenWith(const PurpleTowerParams& tower) override;
};
