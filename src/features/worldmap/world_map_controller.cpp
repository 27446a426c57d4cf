#include "world_map_controller.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/event_schedule.h"
#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "features/menu/main_menu_scene.h"
#include "features/settings/world_map_setting_scene.h"
#include "hub_button_ui.h"
#include "hub_hooks.h"
#include "more_buttons_ui.h"
#include "open_battle.h"
#include "player/analytics_data.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "player/tutorial_data.h"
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

// Also called when the player comes back from a screen above the map.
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

static bool HasServerAnswered() { return GameClock::Instance().IsSynced() && EventSchedule::IsLoaded(); }

// Does not update the maps, since a victory animation may be running on them.
void WorldMapController::Refresh() {
    if (Buttons() != m_buttons) ShowButtons();
    if (s_lastPopupDay != GameClock::Instance().NowInDays()) Start(OpeningDailyPopups());
    if (HasServerAnswered() && std::exchange(m_awaitsServer, false)) Start(OpeningLatePopup());
}

bool WorldMapController::OpenDuePopup() {
    const bool isOpen = HubHooks::OpenNextPopup();
    m_awaitsServer = !isOpen && !HubHooks::areDailyPopupsBlocked && !HasServerAnswered();
    return isOpen;
}

// Opens what would have opened with the map if the server had answered before, unless the player has already begun
// something else.
Routine WorldMapController::OpeningLatePopup() {
    constexpr float kDelay = 1;  // for the rest of the answers
    co_await RealSeconds(kDelay);
    if (IsUnscrolled() && !FindOpenDropdown()) HubHooks::OpenNextPopup();
}

// The game may resume from sleep on another day. Show then what a fresh start would show.
Routine WorldMapController::OpeningDailyPopups() {
    co_await Until([this] { return IsInFront(); });
    const int64_t today = GameClock::Instance().NowInDays();
    if (std::exchange(s_lastPopupDay, today) == today) co_return;
    HubHooks::areDailyPopupsBlocked = GetNode().Find("Hint");
    HubHooks::hasNewMap = false;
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
    World::Get().clock.scale = 1;  // a battle may have changed the speed
    SoundManager::PlayMenuMusic();
    CloudCopy::CheckForNewer();
    m_selected = params.nextBattle;
    m_pendingScreen = params.nextScreen;
    HubHooks::areDailyPopupsBlocked = params.hasShownPopup;
    HubHooks::hasNewMap = false;
    const auto& battle = params.lastBattle;
    ScrollToMapId(m_selected ? m_selected->mapId : battle ? battle->mapId : NewestMap());
    if (battle) ShowVictory(*battle);
}

// Scrolls to the newest map of the restored game.
void WorldMapController::HandleRestored() {
    RefreshAll();  // the restored game may be from another day
    ScrollToMapId(std::min(Profile<Progress>().LastWonMap() + 1, int(m_maps.size()) - 1));
}

// A screen or battle that the player has asked for comes first, and no popup opens over it.
void WorldMapController::OnShow() {
    if (const std::string screen = std::exchange(m_pendingScreen, {}); !screen.empty()) return OpenScreen(screen);
    if (const auto selected = std::exchange(m_selected, std::nullopt)) return SelectMap(*selected);
    const int64_t today = GameClock::Instance().NowInDays(), last = std::exchange(s_lastPopupDay, today);
    if (last > 0 && last != today) {  // a new day has begun, so its daily popups may open
        HubHooks::areDailyPopupsBlocked = false;
        HubHooks::hasNewMap = false;
    }
    if (std::exchange(m_hasNewStars, false)) Start(Revealing());
    else OpenDuePopup();
}

void WorldMapController::ReloadWorldMap() {
    PlayerProfile::Instance().RefreshData();
    RefreshAll();
    OnShow();
}

void WorldMapController::ShowMaps() {
    Progress& info = Profile<Progress>();
    const int lastWonMap = info.LastWonMap();
    for (MapButtonUI* map : m_maps) map->SetData(info.GetMap(map->id), lastWonMap);
    const MapItem* first = info.GetMap(0);
    startHereGo->SetActive(first && first->stars == 0);
    Get<SideMapReveal>()->Show();
}

void WorldMapController::ShowVictory(const BattleResult& battle) {
    if (!battle.isVictory || size_t(battle.mapId) >= m_maps.size()) return;
    m_hasNewStars = m_maps[size_t(battle.mapId)]->AnimateNewStars(battle.starsBefore);
    if (battle.starsBefore > 0 || size_t(battle.mapId) + 1 >= m_maps.size()) return;
    m_unlockedMap = battle.mapId + 1;
    ScrollToMapId(m_unlockedMap);  // this may switch to the other world
    HubHooks::hasNewMap = true;
    m_maps[size_t(m_unlockedMap)]->AnimateUnlock();
}

bool WorldMapController::IsInFront() const {
    ScreenStack& screens = ScreenStack::Instance();
    return screens.Front() == this && !screens.IsBusy();
}

bool WorldMapController::IsUnscrolled() const { return IsInFront() && scroll->Offset() == m_initialOffset; }

// New stars and maps are animated before any popup opens. If the player has opened something else meanwhile, no popup
// opens.
Routine WorldMapController::Revealing() {
    constexpr float kRevealSeconds = 2.2f;
    co_await RealSeconds(kRevealSeconds);
    if (!IsInFront()) {
        m_unlockedMap = -1;
        co_return;
    }
    m_isPopupOpen = OpenDuePopup();  // if the popup hides the map, OnEnable starts OpeningNextMap again
    Start(OpeningNextMap());
}

// Opens the map that a victory has unlocked, after all popups are closed. A hint that points elsewhere comes first and
// stays long enough for the player to follow it.
Routine WorldMapController::OpeningNextMap() {
    constexpr float kHintTimeout = 15, kDelayAfterHint = 2, kDelay = 0.3f;
    co_await Until([this] { return IsInFront(); });
    m_isPopupOpen = false;
    const int next = std::exchange(m_unlockedMap, -1);
    if (next < 0) co_return;  // the victory has unlocked no map, or another run has already opened it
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
    if (button.IsLocked()) return Popups::Notify(Phrases::GetText("map/beat_map_to_unlock", {button.id}));
    const MapItem& map = *Profile<Progress>().GetMap(button.id);
    MapSelection next = map.CalculateNextDifficulty();
    // With all stars won, the difficulty played last is more useful than the next one.
    const int last = LocalStorage::Get().GetInt(LastDifficultyKey(button.id), int(next.difficultyType));
    if (map.stars == ConfigMap::MaxHellStars && last < int(next.difficultyType))
        next = {button.id, DifficultyType(last)};
    SelectMap(next);
}

void WorldMapController::HandleSelectMap(const MapSelection& selected) {
    ScreenStack::Instance().Close(false, WhileAlive(this, [this, map = selected] {
                                      ScrollToMapId(map.mapId);  // this may switch to the other world
                                      SelectMap(map);
                                  }));
}

void WorldMapController::SelectMap(const MapSelection& wanted) {
    const int id = wanted.mapId;
    if (size_t(id) >= Profile<Progress>().maps.size() || id >= BuildSettings::Instance().limitNumberMap)
        return ScreenStack::Instance().PopUp(Message{Phrases::GetText("worldmap/new_contents")});
    // The tutorial needs two heroes, so Wren takes part although she is still locked.
    if (id == 0 && !Profile<TutorialData>().HasCompletedFirstTutorial()) return PlayGame({.heroes = {0, 2}});
    const auto play = WhileAlive(this, [this](const BattleSetup& battle) { PlayGame(battle); });
    const BattleSetup battle{.mapId = id, .difficulty = wanted.difficultyType, .mode = wanted.gameMode};
    ScreenStack::Instance().PopUp(TeamChoice{battle, play});
}

void WorldMapController::PlayGame(const BattleSetup& battle) {
    if (!OpenBattle(battle)) return;
    LocalStorage::Get().SetInt("lastest_map_started", battle.mapId);  // stored, but never read
    LocalStorage::Get().SetInt(LastDifficultyKey(battle.mapId), int(battle.difficulty));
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
