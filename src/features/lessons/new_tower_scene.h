#pragma once
#include "battle/scenery/map_event.h"
#include "battle/towers/base_tower.h"
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

// What the towers have learnt: a few words, and a picture for each.
struct NewTowerSceneParams {
    std::string key;
    std::vector<std::string> towerPictures;  // pictures
    static constexpr const char* scene = "NewTowerPopupScene";
};

class NewTowerScene : public ScreenWithData<NewTowerSceneParams> {
public:
    std::vector<Ref<Node>> towerSlots;  // a "Tower" on each
    Ref<Text> description;
    FIELDS(Screen, towerSlots, description)
    void OnOpenWith(const NewTowerSceneParams& news) override;
};

// Shows new towers before a battle, until its map has been won.
class NewTowerNotice : public MapEvent {
public:
    int map = 0;
    std::string key;
    std::vector<Ref<BaseTower>> towers;  // templates
    FIELDS(MapEvent, map, key, towers)
    void Init() override;
};
