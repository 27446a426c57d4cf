#include "new_tower_scene.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "hud/unit_picture.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(NewTowerScene)
REGISTER_COMPONENT(NewTowerNotice)

void NewTowerScene::OnSet(const NewTowers& news) {
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);  // it comes by itself
    description->Show(news.key);
    for (size_t i = 0; i < places.size(); ++i) {
        places[i]->SetActive(i < news.towers.size());
        if (i < news.towers.size()) places[i]->Find("Tower")->Get<Image>()->sprite = news.towers[i];
    }
}

void NewTowerNotice::Init() {
    const GameMode mode = Battle::Now().setup.mode;
    const MapItem* won = Profile<Progress>().GetMap(map);
    if ((won && won->star > 0) || mode == GameMode::HERO_TRIAL || mode == GameMode::TOURNAMENT ||
        mode == GameMode::CHALLENGE)
        return;
    std::vector<std::string> pictures;
    for (const BaseTower* tower : towers) pictures.push_back(PictureOf(*tower));
    ScreenStack::Instance().PopUp(NewTowers{key, pictures});
}
