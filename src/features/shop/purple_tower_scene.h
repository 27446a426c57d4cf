#pragma once
#include "base/types/tower_type.h"
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

struct PurpleTower {
    TowerType line;
    static constexpr const char* scene = "NotifyUnlockTowerPurpleScene";
};

// What a line's purple tower can do, before it is bought or earned: where it grows, and its two skills with the numbers
// of all their levels.
class PurpleTowerScene : public ScreenOf<PurpleTower> {
public:
    Ref<Text> title, about;
    Ref<Image> image;
    std::vector<Ref<Text>> skillNames, skillDetails;
    FIELDS(Screen, title, about, image, skillNames, skillDetails)
    void OnSet(const PurpleTower& tower) override;
};
