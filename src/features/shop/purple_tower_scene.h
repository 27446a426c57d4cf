#pragma once
#include "base/types/tower_type.h"
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

struct PurpleTowerParams {
    TowerType line;
    static constexpr const char* scene = "NotifyUnlockTowerPurpleScene";
};

// What a line's purple tower can do, before it is bought or earned: where it grows, and its two skills with the numbers
// of all their levels.
class PurpleTowerScene : public ScreenWithData<PurpleTowerParams> {
public:
    Ref<Text> title, description;
    Ref<Image> image;
    std::vector<Ref<Text>> skillNames, skillDetails;
    FIELDS(Screen, title, description, image, skillNames, skillDetails)
    void OnOpenWith(const PurpleTowerParams& tower) override;
};
