#include "world_map_controller.h"

#include "battle/start_game_data.h"
#include "battle_ui/reward_game_play_data.h"
#include "frame/event_dispatcher.h"
#include "frame/lock_scene.h"
#include "frame/ss_scene_manager.h"
#include "hub_hooks.h"
#include "profile/base_user.h"
#include "sound/sound_manager.h"
#include "ui_common/localize_utils.h"
#include "ui_common/pop_up_utils.h"

#include <SDL.h>

REGISTER_COMPONENT(WorldMapController)

// A visit: also the way back from a screen above.
void WorldMapController::OnEnable() {
    EventDispatcher::Instance().RegisterListener<&WorldMapController::ReloadBadges>(EventID::RELOAD_BADGE_WORLDMAP, this);
    HubHooks::RefreshDay();
    ShowButtons();
    HubHooks::PostBadges();
    EventDispatcher::Instance().PostEvent(EventID::ONWORLDMAP_ACTIVE);
}

void WorldMapController::OnDisable() {
    EventDispatcher::Instance().RemoveListener<&WorldMapController::ReloadBadges>(EventID::RELOAD_BADGE_WORLDMAP, this);
}

void WorldMapController::ReloadBadges(const std::any&) { HubHooks::PostBadges(); }

void WorldMapController::ShowButtons() {
    for (size_t place = 0; place < buttonPlaces.size(); ++place) {
        buttonPlaces[place]->DestroyChildren();
        for (const std::string& name : HubHooks::Buttons(HubHooks::Place(place)))
            if (const Node* button = World::Get().templates.Get(name))
                Instantiate(*button, buttonPlaces[place]).name = name.substr(name.rfind('/') + 1);
    }
}

void WorldMapController::OnSet(const std::any& data) {
    CanProcessBackKey = true;
    if (const auto* selected = std::any_cast<WorldmapSelectMapData>(&data)) m_selected = *selected;
    SoundManager::PlayMusicMenu();
    SetMapUI();
    const int completed = Profile<Info>().GetMapIdCurrent();
    const auto reached = std::ranges::find_if(m_maps.rbegin(), m_maps.rend(),
                                              [](ButtonMapUI* map) { return map->GetNode().IsActiveSelf(); });
    ScrollToMapId(m_selected ? m_selected->idMap : reached != m_maps.rend() ? (*reached)->id : std::max(completed, 0));
}

void WorldMapController::OnShow() {
    if (!m_selected) {
        HubHooks::OpenPopup();
        return;
    }
    const WorldmapSelectMapData selected = *std::exchange(m_selected, std::nullopt);
    SelectMap(selected.idMap, selected.playType, selected.difficultyType);
}

void WorldMapController::SetMapUI() {
    Info& info = Profile<Info>();
    const int completed = info.GetMapIdCurrent();
    m_maps.clear();
    for (Node* world : {btnMapContents0.Get(), btnMapContents1.Get()}) {
        std::vector<ButtonMapUI*> maps;
        world->GetAll(maps);
        m_maps.insert(m_maps.end(), maps.begin(), maps.end());
    }
    for (size_t i = 0; i < m_maps.size(); ++i) {
        m_maps[i]->id = int(i);
        m_maps[i]->SetData(info.GetMap(int(i)), completed);
    }
    otherWorldGo->SetActive(completed >= int(m_maps.size()) / 2 - 1);
}

void WorldMapController::ShowWorld(bool isSecond) {
    btnMapContents0->SetActive(!isSecond);
    btnMapContents1->SetActive(isSecond);
}

void WorldMapController::ScrollToMapId(int id) {
    if (size_t(id) >= m_maps.size()) return;
    ShowWorld(m_maps[size_t(id)]->GetNode().Parent() == btnMapContents1.Get());
    Start(IEScroll(id));
}

Routine WorldMapController::IEScroll(int id) {
    co_await EndOfFrame();  // the screen has its size
    const Vec2 place = m_maps[size_t(id)]->GetNode().LocalPosition(), size = btnMapContents0->Get<Rect>()->size;
    const Vec2 view = scroll->ViewSize();
    scroll->SetOffset({place.x + (size.x - view.x) / 2, -place.y + (size.y - view.y) / 2});
}

void WorldMapController::OnClickBtnMap(const ButtonMapUI& button) {
    const MapItem* map = Profile<Info>().GetMap(button.id);
    if (!map) return;
    const MapPlayData next = map->CalculateNextDifficulty();
    SelectMap(button.id, next.GameMode, next.DifficultyType);
}

void WorldMapController::SelectMap(int id, GameMode mode, DifficultyType difficulty) {
    if (size_t(id) >= Profile<Info>().Maps.size() || id >= LockScene::Instance().LimitNumberMap)
        return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("default/coming_soon"));
    StartGameData::Reset();
    StartGameData::ChooseMap(id);
    StartGameData::ChooseMode(mode);
    StartGameData::ChooseDifficulty(difficulty);
    RewardGamePlayData data;
    data.mapId = id;
    data.callback = WhileAlive(this, [this](PopupCallbackType type) { PlayGame(type); });
    SSSceneManager::Instance().PopUp("SelectHeroScene", data);
}

void WorldMapController::PlayGame(PopupCallbackType type) {
    if (type == PopupCallbackType::Play) SSSceneManager::Instance().Screen("GamePlay");
}

void WorldMapController::OnBackKeyPressed() {
    PopUpUtils::ShowRequirePopup(LocalizeUtils::GetText("popup/require_exit"), [](bool isYes) {
        SDL_Event quit{};
        quit.type = SDL_QUIT;
        if (isYes) SDL_PushEvent(&quit);
    });
}
