#include "world_map_controller.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "features/menu/main_menu_scene.h"
#include "features/settings/world_map_setting_scene.h"
#include "hub_button_ui.h"
#include "hub_hooks.h"
#include "more_buttons_ui.h"
#include "player/analytics_data.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/loading_bar.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "team_choice.h"
#include "ui/dropdown.h"

REGISTER_COMPONENT(WorldMapController)

static const HubHooks::PeriodicRefresh today(0, [] { Profile<DailyState>().RefreshData(); });
static const HubHooks::PeriodicRefresh daysPlayed(190, [] { Profile<AnalyticsData>().CountPlayedDay(); });

void WorldMapController::OnCreate() {
    canProcessBackKey = true;
    for (Node* world : {firstWorld.Get(), secondWorld.Get()}) {
        std::vector<MapButtonUI*> maps;
        world->GetAll(maps);
        for (MapButtonUI* map : maps) {
            map->id = int(m_maps.size());
            m_maps.emplace_back(map);
        }
    }
    WorldMapParams::BattleRequested.Add<&WorldMapController::HandleSelectMap>(this);
    PlayerProfile::Restored.Add<&WorldMapController::HandleRestored>(this);
}

// A visit: also the way back from a screen above.
void WorldMapController::OnEnable() {
    RefreshAll();
    if (m_isPopupOpen) Start(OpeningNextMap());
}

void WorldMapController::RefreshAll() {
    HubHooks::RefreshAll();
    ShowMaps();
    ShowButtons();
}

std::vector<std::string> WorldMapController::Buttons() {
    std::vector<std::string> all;
    for (const auto area : {HubHooks::BOTTOM, HubHooks::LEFT, HubHooks::RIGHT})
        for (std::string& name : HubHooks::Buttons(area)) all.push_back(std::move(name));
    return all;
}

// The maps stay as he found them: a victory may just be shown on them.
void WorldMapController::Refresh() {
    if (Buttons() != m_buttons) ShowButtons();
    if (s_lastVisitDay != GameClock::Instance().NowInDays()) Start(OpeningDailyPopups());
}

// Phones sleep with the game open: whoever wakes it on another day is told what a start would tell him.
Routine WorldMapController::OpeningDailyPopups() {
    co_await Until([this] { return IsInFront(); });
    const int64_t today = GameClock::Instance().NowInDays();
    if (std::exchange(s_lastVisitDay, today) == today) co_return;
    HubHooks::isGuided = GetNode().Find("Hint");
    HubHooks::OpenNextPopup();
}

void WorldMapController::ShowButtons() {
    HubHooks::UpdateBadges();
    m_buttons = Buttons();
    std::vector<MoreButtonsUI*> allMoreButtons;
    GetNode().GetAll(allMoreButtons);
    for (size_t area = 0; area < buttonAreas.size(); ++area) {
        const MoreButtonsUI* moreButtons = buttonAreas[area]->Get<MoreButtonsUI>();
        Node* parent = moreButtons ? moreButtons->foldedButtons : buttonAreas[area];
        parent->DestroyChildren();
        for (const std::string& name : HubHooks::Buttons(HubHooks::ButtonArea(area)))
            if (const Node* button = World::Get().templates.Get(name))
                Instantiate(*button, parent).name = name.substr(name.rfind('/') + 1);
    }
    std::vector<HubButtonUI*> buttons;
    GetNode().GetAll(buttons);
    for (const HubButtonUI* button : buttons) button->GetNode().SetActive(!button->IsLocked());
    for (MoreButtonsUI* moreButtons : allMoreButtons) moreButtons->Arrange();
    const std::vector<Node*>& rooms = buttonAreas[HubHooks::BOTTOM]->Children();
    buttonAreas[HubHooks::BOTTOM]->SetActive(std::ranges::any_of(rooms, &Node::IsActiveSelf));
}

void WorldMapController::OnOpenWith(const WorldMapParams& params) {
    World::Get().clock.scale = 1;  // a battle may have been left at another speed
    SoundManager::PlayMenuMusic();
    m_selected = params.nextBattle;
    m_pendingScreen = params.nextScreen;
    HubHooks::isGuided = params.wasInterrupted;
    const auto& battle = params.lastBattle;
    ScrollToMapId(m_selected ? m_selected->mapId : battle ? battle->mapId : NewestMap());
    if (battle) ShowVictory(*battle);
}

// Where there is something to play, whatever the view has shown of the old game.
void WorldMapController::HandleRestored() {
    RefreshAll();  // the copy may be from another day
    ScrollToMapId(std::min(Profile<Progress>().LastWonMap() + 1, int(m_maps.size()) - 1));
}

// What he has asked for comes first, and nothing else opens over it.
void WorldMapController::OnShow() {
    if (const std::string screen = std::exchange(m_pendingScreen, {}); !screen.empty()) return OpenScreen(screen);
    if (const auto selected = std::exchange(m_selected, std::nullopt)) return SelectMap(*selected);
    const int64_t today = GameClock::Instance().NowInDays(), last = std::exchange(s_lastVisitDay, today);
    if (last > 0 && last != today) HubHooks::isGuided = false;  // who slept over his battle has his daily gift, too
    if (std::exchange(m_hasNewStars, false)) Start(Revealing());
    else HubHooks::OpenNextPopup();
}

void WorldMapController::ReloadWorldMap() {
    PlayerProfile::Instance().RefreshData();
    RefreshAll();
    OnShow();
}

void WorldMapController::ShowMaps() {
    Progress& info = Profile<Progress>();
    const int completed = info.LastWonMap();
    for (MapButtonUI* map : m_maps) map->SetData(info.GetMap(map->id), completed);
    const MapItem* first = info.GetMap(0);
    startHereGo->SetActive(first && first->stars == 0);
    Get<SideMapReveal>()->Show();
}

void WorldMapController::ShowVictory(const BattleResult& battle) {
    if (!battle.isVictory || size_t(battle.mapId) >= m_maps.size()) return;
    m_hasNewStars = m_maps[size_t(battle.mapId)]->AnimateNewStars(battle.starsBefore);
    if (battle.starsBefore > 0 || size_t(battle.mapId) + 1 >= m_maps.size()) return;
    m_unlockedMap = battle.mapId + 1;
    ScrollToMapId(m_unlockedMap);  // perhaps in the other world
    HubHooks::isGuided = true;
    m_maps[size_t(m_unlockedMap)]->AnimateUnlock();
}

bool WorldMapController::IsInFront() const {
    ScreenStack& screens = ScreenStack::Instance();
    return screens.Front() == this && !screens.IsBusy();
}

bool WorldMapController::IsUnscrolled() const { return IsInFront() && scroll->Offset() == m_initialOffset; }

// What he has won is seen to come before anybody speaks or offers something. Whoever finds something else to do
// meanwhile is left alone.
Routine WorldMapController::Revealing() {
    constexpr float kRevealSeconds = 2.2f;
    co_await RealSeconds(kRevealSeconds);
    if (!IsInFront()) {
        m_unlockedMap = -1;
        co_return;
    }
    m_isPopupOpen = HubHooks::OpenNextPopup();  // it may cover all of this
    Start(OpeningNextMap());
}

// Each victory that opens a map leads on to it, once he has closed what came by itself. A hint that sends him elsewhere
// goes first, long enough before that his finger still gets there.
Routine WorldMapController::OpeningNextMap() {
    constexpr float kHintTimeout = 15, kDelayAfterHint = 2, kDelay = 0.3f;
    co_await Until([this] { return IsInFront(); });
    m_isPopupOpen = false;
    const int next = std::exchange(m_unlockedMap, -1);
    if (next < 0) co_return;  // the map has been shown anew meanwhile, and has led on
    const bool isHinted = GetNode().Find("Hint");
    if (isHinted) {
        const double end = World::Get().clock.realNow + kHintTimeout;
        co_await Until([this, end] { return !IsUnscrolled() || World::Get().clock.realNow > end; });
        if (!IsUnscrolled()) co_return;
        if (Node* hint = GetNode().Find("Hint")) hint->Destroy();
    }
    co_await RealSeconds(isHinted ? kDelayAfterHint : kDelay);
    const MapButtonUI& map = *m_maps[size_t(next)];
    if (IsUnscrolled() && !FindOpenDropdown() && map.IsActive() && !map.IsLocked()) {
        SoundManager::PlayUISound(UiSound::POPUP_OPEN);
        OnClickBtnMap(map);
    }
}

int WorldMapController::NewestMap() const {
    const auto isOpen = [](const MapButtonUI* map) { return map->GetNode().IsActive() && !map->IsLocked(); };
    const auto newest = std::ranges::find_if(m_maps.rbegin(), m_maps.rend(), isOpen);
    return newest != m_maps.rend() ? (*newest)->id : -1;
}

void WorldMapController::ScrollToMapId(int id) {
    if (size_t(id) >= m_maps.size()) return;
    const bool isSecond = m_maps[size_t(id)]->GetNode().Parent() == secondWorld;
    worldSwitch->OpenWorldmap(isSecond ? WorldmapType::Worldmap1 : WorldmapType::Worldmap0);
    const float hidden = firstWorld->Get<Rect>()->size.x - scroll->ViewSize().x;
    scroll->SetOffset({m_maps[size_t(id)]->GetNode().LocalPosition().x + hidden / 2, 0});
    m_initialOffset = scroll->Offset();
}

static std::string LastDifficultyKey(int map) { return "difficulty_of_map_" + std::to_string(map); }

void WorldMapController::OnClickBtnMap(const MapButtonUI& button) {
    if (button.IsLocked())  // until the one before it is won
        return Popups::Notify(Phrases::GetText("map/beat_map_to_unlock", {button.id}));
    const MapItem& map = *Profile<Progress>().GetMap(button.id);
    MapPlayData next = map.CalculateNextDifficulty();
    // On a finished map there is nothing left to win that he could miss.
    const int last = LocalStorage::Get().GetInt(LastDifficultyKey(button.id), int(next.difficultyType));
    if (map.stars == ConfigMap::MaxHellStars && last < int(next.difficultyType))
        next = {button.id, DifficultyType(last)};
    SelectMap(next);
}

void WorldMapController::HandleSelectMap(const MapPlayData& selected) {
    ScreenStack::Instance().Close(false, WhileAlive(this, [this, map = selected] {
                                      ScrollToMapId(map.mapId);  // perhaps in the other world
                                      SelectMap(map);
                                  }));
}

void WorldMapController::SelectMap(const MapPlayData& wanted) {
    const int id = wanted.mapId;
    if (size_t(id) >= Profile<Progress>().maps.size() || id >= BuildSettings::Instance().limitNumberMap)
        return ScreenStack::Instance().PopUp(Message{Phrases::GetText("worldmap/new_contents")});
    // Wren helps out, though she joins him later: the lesson needs the two of them.
    if (id == 0 && !Profile<TutorialData>().HasCompletedFirstTutorial()) return PlayGame({.heroes = {0, 2}});
    const auto play = WhileAlive(this, [this](const BattleSetup& battle) { PlayGame(battle); });
    const BattleSetup battle{.mapId = id, .difficulty = wanted.difficultyType, .mode = wanted.gameMode};
    ScreenStack::Instance().PopUp(TeamChoice{battle, play});
}

void WorldMapController::PlayGame(const BattleSetup& battle) {
    LoadingBar::Instance().ShowForBattle();
    ScreenStack::Instance().OpenMain(battle);
    LocalStorage::Get().SetInt("lastest_map_started", battle.mapId);  // only kept: nothing goes by it
    LocalStorage::Get().SetInt(LastDifficultyKey(battle.mapId), int(battle.difficulty));
    KestAnalytics::LogStageStart(battle.mapId, battle.difficulty);
}

void WorldMapController::OnClickBtnSetting() {
    ScreenStack::Instance().PopUp(SettingsParams{WhileAlive(this, [this](PopupAnswer answer) {
        if (answer == PopupAnswer::ReloadWorldMap) ReloadWorldMap();
        if (answer == PopupAnswer::GoToMainMenu) OpenMain("MainMenu");
    })});
}

Dropdown* WorldMapController::FindOpenDropdown() const {
    std::vector<Dropdown*> dropdowns;
    GetNode().GetAll(dropdowns);
    const auto open = std::ranges::find_if(dropdowns, &Dropdown::IsActive);
    return open == dropdowns.end() ? nullptr : *open;
}

void WorldMapController::OnBackKeyPressed() {
    if (Dropdown* dropdown = FindOpenDropdown()) return dropdown->Close();
    MainMenuScene::AskToQuit();
}
