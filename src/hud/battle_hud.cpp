#include "battle_hud.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/map_controller.h"
#include "battle/towers/base_tower.h"
#include "hero_button.h"
#include "picture/camera.h"
#include "start_wave_button.h"
#include "tower_ring.h"
#include "ui/image.h"
#include "ui/text.h"
#include "wave_preview.h"

REGISTER_COMPONENT(BattleHud)

static void WriteCounter(const Node* counter, const std::string& words) {
    if (Text* text = counter ? counter->GetInChildren<Text>() : nullptr) text->SetPlainText(words);
}

void BattleHud::OnCreate() {
    Instance = this;
    BattleResources::GoldChanged.Add<&BattleHud::ShowGold>(this);
    BattleResources::LivesChanged.Add<&BattleHud::ShowHealth>(this);
    WavePlan::WaveChanged.Add<&BattleHud::ShowWave>(this);
    BattleEvents::HeroesLoaded.Add<&BattleHud::ShowHeroes>(this);
    BattleEvents::UnitInspected.Add<&BattleHud::HandleUnitInspected>(this);
    BattleEvents::PositionRequested.Add<&BattleHud::AskForTarget>(this);
    BattleEvents::FinishGame.Add<&BattleHud::HandleFinishGame>(this);
    StartWaveButton::Opened.Add<&BattleHud::ShowWaveInfo>(this);
    StartWaveButton::Closed.Add<&BattleHud::HideWaveInfo>(this);
}

void BattleHud::ShowHeroes() {
    std::vector<HeroButton*> buttons;
    GetNode().GetAll(buttons);
    const std::vector<int>& heroes = Battle::Current().setup.heroes;
    for (size_t i = 0; i < std::min(buttons.size(), heroes.size()); ++i)
        if (BaseHero* hero = HeroSpawner::FindActiveHero(heroes[i])) buttons[i]->SetMyHero(*hero);
}

void BattleHud::ShowGold() {
    const int gold = Battle::Current().resources.Gold();
    WriteCounter(textGold, std::to_string(gold));
    const int before = std::exchange(m_gold, gold);
    if (gold <= before) return;
    Node* coin = textGold ? textGold->Find("Icon") : nullptr;
    if (!coin || Ui::Get().tweens.IsRunning(*coin)) return;
    Ui::Get().tweens.Scale(*coin, 1, 0.3f).From(1.3f).WithEasing(Easing::OUT_BACK).InRealTime();
}

void BattleHud::ShowHealth() { WriteCounter(textHealthStatus, std::to_string(Battle::Current().resources.Lives())); }

void BattleHud::ShowWave() {
    const Battle& battle = Battle::Current();
    if (battle.IsDecided()) return;
    if (battle.setup.mode == GameMode::TOURNAMENT)
        return WriteCounter(textWaveStatus, std::to_string(std::max(battle.plan.StartedWaves(), 1)));
    WriteCounter(textWaveStatus, std::to_string(std::max(battle.plan.ShownStartedWaves(), 1)) + " / " +
                                     std::to_string(battle.plan.ShownWaveCount()));
}

void BattleHud::OnStart() {
    CameraController* camera = CameraController::Instance;
    if (!camera) return;
    camera->onTap.Add<&BattleHud::OnTap>(this);
    camera->onCameraMove.Add<&BattleHud::CloseSoftPanel>(this);
    camera->onCameraZoom.Add<&BattleHud::CloseSoftPanel>(this);
    camera->onTakenOver.Add<&BattleHud::DeselectAll>(this);
    camera->onCloseUp.Add<&BattleHud::HandleCloseUp>(this);
}

// During a close-up nothing can be ordered, and a touch anywhere ends the boss's line.
void BattleHud::HandleCloseUp(bool isCloseUp) {
    constexpr float kFadeTime = 0.3f;
    Ui::Get().tweens.Fade(GetNode(), isCloseUp ? 0 : 1, kFadeTime).InRealTime();
}

void BattleHud::ShowSpeed(int speed) {
    speedButton->Get<Image>()->sprite = speed > 1 ? "UI/btn_round_red" : "UI/btn_round_blue";
}

void BattleHud::ShowWaveInfo(StartWaveButton* button) {
    if (waveInfo) waveInfo->Get<WavePreview>()->ShowWaveInfo(*button);
}

void BattleHud::HideWaveInfo(StartWaveButton*) {
    if (waveInfo) waveInfo->Get<WavePreview>()->HideWaveInfo();
}

void BattleHud::SetUIState(UI_STATE state) {
    m_state = state;
    m_tapsValidFrom = World::Get().clock.realNow;
    BattleEvents::UIStateChanged.Raise();
}

void BattleHud::IgnoreTapsBriefly() { m_tapsValidFrom = World::Get().clock.realNow + Input::kIgnoreSeconds; }

void BattleHud::OpenUI(Ref<HudPanel> panel) {
    ClosePanel(false);
    m_openPanel = panel;
    SetUIState(panel->GetUIState());
    panel->Open();
}

void BattleHud::ClosePanel(bool resetState) {
    if (HudPanel* panel = std::exchange(m_openPanel, nullptr)) panel->Close();
    if (resetState) SetUIState(UI_STATE::FREE);
}

void BattleHud::CloseSoftPanel() {
    if (m_state == UI_STATE::SOFT) ClosePanel(true);
}

void BattleHud::DeselectAll() {
    BattleEvents::DeselectUnit.Raise(currentUnit);
    ClosePanel(true);
}

// Checks the range of the tower whose ring was open last.
static bool IsInRallyRange(Vec2 place, float BaseTower::*range) {
    const BaseTower* tower = TowerRing::Instance ? TowerRing::Instance->Tower() : nullptr;
    return tower && (place - Vec2(tower->Position())).Length() <= tower->*range;
}

void BattleHud::OnTap(Vec2 pixel) {
    Vec3 place = CameraController::Instance->myCamera->ToScene(pixel);
    const MapController* map = Battle::Current().map;
    const bool isAiming = CameraController::Instance->isAiming;
    if (map && isAiming) place = map->FeetPosition(place);
    const bool isWalkable = map && (isAiming ? map->CanAimAt(place) : map->IsWalkable(place));
    const bool isChoice = m_state == UI_STATE::RALLY || m_state == UI_STATE::RALLY2 || m_state == UI_STATE::TARGET;
    if (isChoice && CameraController::Instance->TapStartTime() < m_tapsValidFrom) {
        // Too early to choose a place, but a tap on a tower still works.
        if (isWalkable) CameraController::Instance->ConsumeTap();
        return;
    }
    switch (m_state) {
        case UI_STATE::SOFT:
        case UI_STATE::NORMAL:
            if (m_openPanel) m_openPanel->Close();
            return SetUIState(UI_STATE::FREE);
        case UI_STATE::SELECT:
            BattleEvents::DeselectUnit.Raise(currentUnit);
            return SetUIState(UI_STATE::FREE);
        case UI_STATE::RALLY:
            BattleEvents::RallyPointChosen.Raise(place, isWalkable && IsInRallyRange(place, &BaseTower::rallyRange));
            break;
        case UI_STATE::RALLY2:
            BattleEvents::SecondRallyPointChosen.Raise(place,
                                                       isWalkable && IsInRallyRange(place, &BaseTower::rallyRange2));
            break;
        case UI_STATE::TARGET:
            BattleEvents::TargetChosen.Raise(place, isWalkable);
            break;
        default:
            return SetUIState(UI_STATE::FREE);
    }
    CameraController::Instance->ConsumeTap();
    SetUIState(UI_STATE::FREE);
}
