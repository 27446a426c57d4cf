#include "new_tower_scene.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "hud/unit_picture.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(NewTowerScene)
REGISTER_COMPONENT(NewTowerNotice)

void NewTowerScene::OnOpenWith(const NewTowerSceneParams& news) {
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);  // usually played by the button that opens a popup
    description->ShowKey(news.key);
    for (size_t i = 0; i < towerSlots.size(); ++i) {
        towerSlots[i]->SetActive(i < news.towerPictures.size());
        if (i < news.towerPictures.size()) towerSlots[i]->Find("Tower")->Get<Image>()->sprite = news.towerPictures[i];
    }
}

void NewTowerNotice::Init() {
    const GameMode mode = Battle::Current().setup.mode;
    const MapItem* won = Profile<Progress>().GetMap(map);
    if ((won && won->stars > 0) || mode == GameMode::HERO_TRIAL || mode == GameMode::TOURNAMENT ||
        mode == GameMode::CHALLENGE)
        return;
    std::vector<std::string> pictures;
    for (const BaseTower* tower : towers) pictures.push_back(PictureOf(*tower));
    ScreenStack::Instance().PopUp(NewTowerSceneParams{key, pictures});
}
