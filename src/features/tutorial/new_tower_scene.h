#pragma once
#include "battle/scenery/map_event.h"
#include "battle/towers/base_tower.h"
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

// News about towers: a text, and a picture of each tower.
struct NewTowerSceneParams {
    std::string key;  // text key
    std::vector<std::string> towerPictures;
    static constexpr const char* scene = "NewTowerPopupScene";
};

class NewTowerScene : public ScreenWithData<NewTowerSceneParams> {
public:
    std::vector<Ref<Node>> towerSlots;  // each has a child "Tower" for the picture
    Ref<Text> description;
    FIELDS(Screen, towerSlots, description)
    void OnOpenWith(const NewTowerSceneParams& news) override;
};

// Announces new towers before each battle on a map, until the map has been won.
class NewTowerNotice : public MapEvent {
public:
    int map = 0;
    std::string key;
    std::vector<Ref<BaseTower>> towers;  // templates
    FIELDS(MapEvent, map, key, towers)
    void Init() override;
};
