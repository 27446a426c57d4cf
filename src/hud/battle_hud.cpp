#include "battle_hud.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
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

static void Write(const Node* counter, const std::string& words) {
    if (Text* text = counter ? counter->GetInChildren<Text>() : nullptr) text->WritePlain(words);
}

void BattleHud::OnCreate() {
    Instance = this;
    Purse::GoldChanged.Add<&BattleHud::ShowGold>(this);
    Purse::HealthChanged.Add<&BattleHud::ShowHealth>(this);
    WavePlan::WaveChanged.Add<&BattleHud::ShowWave>(this);
    BattleNews::FinishLoadHeroData.Add<&BattleHud::ShowHeroes>(this);
    BattleNews::UnitWatched.Add<&BattleHud::WatchUnit>(this);
    BattleNews::PlaceWanted.Add<&BattleHud::AskForPlace>(this);
    BattleNews::FinishGame.Add<&BattleHud::HandleFinishGame>(this);
    StartWaveButton::WhenStartButtonPressed.Add<&BattleHud::ShowWaveInfo>(this);
    StartWaveButton::WhenStartButtonUnconfirmed.Add<&BattleHud::HideWaveInfo>(this);
}

void BattleHud::ShowHeroes() {
    std::vector<HeroButton*> buttons;
    GetNode().GetAll(buttons);
    const std::vector<int>& heroes = Battle::Now().setup.heroes;
    for (size_t i = 0; i < std::min(buttons.size(), heroes.size()); ++i)
        if (BaseHero* hero = HeroSpawner::GetHeroActive(heroes[i])) buttons[i]->SetMyHero(*hero);
}

void BattleHud::ShowGold() {
    const int gold = Battle::Now().purse.Gold();
    Write(textGold, std::to_string(gold));
    if (gold <= std::exchange(m_gold, gold)) return;
    Node* coin = textGold ? textGold->Find("Icon") : nullptr;
    if (!coin || Ui::Get().tweens.IsRunning(*coin)) return;
    Ui::Get().tweens.Scale(*coin, 1, 0.3f).From(1.3f).With(Easing::OUT_BACK).InRealTime();
}

void BattleHud::ShowHealth() { Write(textHealthStatus, std::to_string(Battle::Now().purse.CurrentHealth())); }

void BattleHud::ShowWave() {
    const Battle& battle = Battle::Now();
    if (battle.IsDecided()) return;
    if (battle.setup.mode == GameMode::TOURNAMENT)
        return Write(textWaveStatus, std::to_string(std::max(battle.plan.CurrentWave(), 1)));
    Write(textWaveStatus, std::to_string(std::max(battle.plan.CurrentWaveDisplay(), 1)) + " / " +
                              std::to_string(battle.plan.TotalWaveDisplay()));
}

void BattleHud::OnStart() {
    CameraController* camera = CameraController::Instance;
    if (!camera) return;
    camera->onTap.Add<&BattleHud::OnTap>(this);
    camera->onCameraMove.Add<&BattleHud::CloseSoftUI>(this);
    camera->onCameraZoom.Add<&BattleHud::CloseSoftUI>(this);
    camera->onTakenOver.Add<&BattleHud::LetGo>(this);
}

void BattleHud::UpdateUISpeedUp(int speed) {
    imgSpeedUp->Get<Image>()->sprite = speed > 1 ? "UI/btn_round_red" : "UI/btn_round_blue";
}

void BattleHud::ShowWaveInfo(StartWaveButton* button) {
    if (waveInfo) waveInfo->Get<WavePreview>()->ShowWaveInfo(*button);
}

void BattleHud::HideWaveInfo(StartWaveButton*) {
    if (waveInfo) waveInfo->Get<WavePreview>()->HideWaveInfo();
}

void BattleHud::SetUIState(UI_STATE state) {
    m_state = state;
    m_meantFrom = World::Get().clock.realNow;
    BattleNews::UIStateChanged.Raise();
}

void BattleHud::HandleAimedByItself() { m_meantFrom = World::Get().clock.realNow + Input::kGlance; }

void BattleHud::OpenUI(Ref<HudPanel> panel) {
    CloseCurrentUI(false);
    m_currentUI = panel;
    SetUIState(panel->GetUIType());
    panel->Open();
}

void BattleHud::CloseCurrentUI(bool isFree) {
    if (HudPanel* panel = std::exchange(m_currentUI, nullptr)) panel->Close();
    if (isFree) SetUIState(UI_STATE::FREE);
}

void BattleHud::CloseSoftUI() {
    if (m_state == UI_STATE::SOFT) CloseCurrentUI(true);
}

void BattleHud::LetGo() {
    BattleNews::DeselectUnit.Raise(currentUnit);
    CloseCurrentUI(true);
}

// Of the tower whose ring has just been used.
static bool IsInRallyRange(Vec2 place, float BaseTower::*range) {
    const BaseTower* tower = TowerRing::Instance ? TowerRing::Instance->Tower() : nullptr;
    return tower && (place - Vec2(tower->Position())).Length() <= tower->*range;
}

void BattleHud::OnTap(Vec2 pixel) {
    Vec3 place = CameraController::Instance->myCamera->ToScene(pixel);
    const MapController* map = Battle::Now().map;
    const bool isAiming = CameraController::Instance->isAiming;
    if (map && isAiming) place = map->AtFeet(place);
    const bool isWalkable = map && (isAiming ? map->IsLand(place) : map->IsWalkable(place));
    const bool isChoice = m_state == UI_STATE::RALLY || m_state == UI_STATE::RALLY2 || m_state == UI_STATE::TARGET;
    if (isChoice && CameraController::Instance->TapSince() < m_meantFrom) {
        if (isWalkable) CameraController::Instance->SpendTap();  // a tower answers, the road does not yet
        return;
    }
    switch (m_state) {
        case UI_STATE::SOFT:
        case UI_STATE::NORMAL:
            if (m_currentUI) m_currentUI->Close();
            return SetUIState(UI_STATE::FREE);
        case UI_STATE::SELECT:
            BattleNews::DeselectUnit.Raise(currentUnit);
            return SetUIState(UI_STATE::FREE);
        case UI_STATE::RALLY:
            BattleNews::RallyDone.Raise(place, isWalkable && IsInRallyRange(place, &BaseTower::rallyRange));
            break;
        case UI_STATE::RALLY2:
            BattleNews::Rally2Done.Raise(place, isWalkable && IsInRallyRange(place, &BaseTower::rallyRange2));
            break;
        case UI_STATE::TARGET:
            BattleNews::TargetDone.Raise(place, isWalkable);
            break;
        default:
            return SetUIState(UI_STATE::FREE);
    }
    CameraController::Instance->SpendTap();
    SetUIState(UI_STATE::FREE);
}
